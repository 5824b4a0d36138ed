// A shell around a figure: every place moves out along its normal.
#define SHELL 0.045
#include "mesh.vert"
