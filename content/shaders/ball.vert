// The ball's pattern belongs to places on the ball, not to the picture.
layout(location = 0) in vec3 place;
uniform vec4 bones[3];
uniform mat4 viewProjection;
uniform vec3 eye;
out vec3 p;
out vec3 n;
out vec3 own;

void main() {
    // From the stands a real ball would be three pixels wide: it grows a little with the distance.
    float far = length(eye - vec3(bones[0].w, bones[1].w, bones[2].w));
    float more = 0.45 * smoothstep(14.0, 40.0, far);
    vec4 v = vec4(place * (1.0 + more), 1.0);
    own = place;
    p = vec3(dot(bones[0], v), dot(bones[1], v), dot(bones[2], v));
    p.y += 0.115 * more; // it still lies on the grass
    n = vec3(dot(bones[0].xyz, place), dot(bones[1].xyz, place), dot(bones[2].xyz, place));
    gl_Position = viewProjection * vec4(p, 1.0);
}
