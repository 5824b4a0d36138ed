// Every mesh: three rows a bone (a plain mesh has one), which hold the place in the world too.
layout(location = 0) in vec3 place;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 texturePlace;
layout(location = 3) in vec4 colour;
#ifdef SKINNED
layout(location = 4) in vec4 bone;
layout(location = 5) in vec4 weight;
uniform vec4 bones[96];
#else
uniform vec4 bones[3];
#endif
uniform mat4 viewProjection;
uniform vec4 textureFrame; // scale, offset
out vec3 p;
out vec3 n;
out vec2 t;
out vec4 c;

void main() {
#ifdef SKINNED
    ivec4 b = ivec4(bone) * 3;
    vec4 x = bones[b.x] * weight.x + bones[b.y] * weight.y + bones[b.z] * weight.z + bones[b.w] * weight.w;
    vec4 y = bones[b.x + 1] * weight.x + bones[b.y + 1] * weight.y + bones[b.z + 1] * weight.z + bones[b.w + 1] * weight.w;
    vec4 z = bones[b.x + 2] * weight.x + bones[b.y + 2] * weight.y + bones[b.z + 2] * weight.z + bones[b.w + 2] * weight.w;
#else
    vec4 x = bones[0], y = bones[1], z = bones[2];
#endif
    vec4 v = vec4(place, 1.0);
    p = vec3(dot(x, v), dot(y, v), dot(z, v));
    n = vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
#ifdef SHELL
    p += normalize(n) * SHELL;
#endif
    t = texturePlace * textureFrame.xy + textureFrame.zw;
    c = colour;
    gl_Position = viewProjection * vec4(p, 1.0);
}
