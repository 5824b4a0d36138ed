// The net gives way around the ball.
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal; // where it gives to
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in vec4 colour; // alpha: how loosely it hangs
uniform vec4 bones[3];
uniform mat4 viewProjection;
uniform float _NetsFactor;
uniform vec4 _BallPosition;
uniform float _UnscaledTime;
out vec3 p;
out vec2 t;

void main() {
    vec4 v = vec4(place, 1.0);
    p = vec3(dot(bones[0], v), dot(bones[1], v), dot(bones[2], v));
    vec3 way = p - _BallPosition.xyz;
    float near = exp(-dot(way, way) / 1.4), shake = sin(_UnscaledTime * 14.0 + p.z * 3.0 + p.y * 4.0);
    float give = near * 0.60 + 0.05 * shake * exp(-dot(way, way) / 16.0);
    p += normal * give * colour.a * min(_NetsFactor, 2.0);
    t = texturePlace;
    gl_Position = viewProjection * vec4(p, 1.0);
}
