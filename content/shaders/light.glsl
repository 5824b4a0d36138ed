// Colours are squared on the way in and rooted on the way out: nearly the right curve, and nearly free.
uniform vec3 eye;
uniform float seconds;
uniform vec3 sun; // the way to it
uniform vec3 sunColour;
uniform vec3 skyColour;
uniform vec3 groundColour;
uniform vec3 fogColour;
uniform vec2 fogReach; // start, 1 / length
uniform int lamps;
uniform vec4 lampPlaces[4]; // 1 / range squared
uniform vec4 lampColours[4];
uniform sampler2DShadow shadowMap;
uniform mat4 toLight;
uniform float shadowStrength;

vec3 ambient(vec3 normal) { return mix(groundColour, skyColour, normal.y * 0.5 + 0.5); }

// How much of the sun gets past the figures to a point.
float sunlight(vec3 point) {
    if (shadowStrength == 0.0) return 1.0;
    vec3 q = (toLight * vec4(point, 1.0)).xyz * 0.5 + 0.5;
    if (q.x < 0.0 || q.x > 1.0 || q.y < 0.0 || q.y > 1.0) return 1.0;
    return 1.0 - shadowStrength * (1.0 - texture(shadowMap, q - vec3(0.0, 0.0, 0.0006)));
}

vec3 lamplight(vec3 point, vec3 normal) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < lamps; i++) {
        vec3 way = lampPlaces[i].xyz - point;
        float far = dot(way, way), fade = max(1.0 - far * lampPlaces[i].w, 0.0);
        sum += lampColours[i].rgb * fade * fade * max(dot(normal, way * inversesqrt(far)), 0.0);
    }
    return sum;
}

// Bright light fades out softly instead of being cut off.
vec3 exposed(vec3 light) { return light * (1.0 + light * 0.14) / (1.0 + light * 0.42); }

vec4 seen(vec3 light, vec3 point) {
    float fog = clamp((distance(point, eye) - fogReach.x) * fogReach.y, 0.0, 1.0);
    return vec4(sqrt(exposed(mix(light, fogColour, fog * fog * (3.0 - 2.0 * fog)))), 1.0);
}
