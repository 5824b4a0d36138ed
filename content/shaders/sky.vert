layout(location = 0) in vec3 place;
uniform vec3 right;
uniform vec3 up;
uniform vec3 ahead;
out vec3 way;
void main() {
    way = ahead + right * place.x + up * place.y;
    gl_Position = vec4(place, 1.0);
}
