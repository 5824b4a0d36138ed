#include "over.vert"
