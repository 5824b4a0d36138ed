#include "kit.frag"
