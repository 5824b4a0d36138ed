// Colours are squared on the way in and rooted on the way out: nearly the right curve, and nearly free.
uniform vec3 eye;
uniform float _UnscaledTime;
uniform vec3 sun; // the way to it
uniform vec3 sunColour;
uniform vec3 skyColour;
uniform vec3 groundColour;
uniform vec3 fogColour;
uniform vec2 fogReach; // square of where it starts, 1 / how much the square grows until it hides all
uniform sampler2DShadow shadowMap;
uniform mat4 toLight;
uniform float shadowStrength;

// 1 by day. By night the haze is dark, and the sun's place is taken by floodlights.
float daylight() { return clamp(dot(fogColour, vec3(1.2)), 0.0, 1.0); }

vec3 ambient(vec3 normal) { return mix(groundColour, skyColour, normal.y * 0.5 + 0.5); }

// How much of the sun gets past the figures to a point.
float sunlight(vec3 point) {
    vec3 q = (toLight * vec4(point, 1.0)).xyz * 0.5 + 0.5;
    float lit = texture(shadowMap, q - vec3(0.0, 0.0, 0.0011));
    bool isInside = q.x > 0.0 && q.x < 1.0 && q.y > 0.0 && q.y < 1.0;
    return isInside ? 1.0 - shadowStrength * (1.0 - lit) : 1.0;
}

#ifdef LAMPS
uniform vec4 lampPlaces[LAMPS]; // 1 / range squared
uniform vec4 lampColours[LAMPS];
uniform vec4 lampCones[LAMPS]; // where it points, cosine of half its angle

vec3 lamplight(vec3 point, vec3 normal) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < LAMPS; i++) {
        vec3 way = lampPlaces[i].xyz - point;
        float far = dot(way, way), fade = max(1.0 - far * lampPlaces[i].w, 0.0);
        way *= inversesqrt(far);
        float cone = clamp((-dot(way, lampCones[i].xyz) - lampCones[i].w) * 4.0 / (1.0 - lampCones[i].w), 0.0, 1.0);
        sum += lampColours[i].rgb * (fade * fade * cone * max(dot(normal, way), 0.0));
    }
    return sum;
}
#else
vec3 lamplight(vec3 point, vec3 normal) { return vec3(0.0); }
#endif

// Bright light fades out softly instead of being cut off.
vec3 exposed(vec3 light) { return light * (1.0 + light * 0.14) / (1.0 + light * 0.42); }

vec4 seen(vec3 light, vec3 point) {
    vec3 way = point - eye;
    float fog = clamp((dot(way, way) - fogReach.x) * fogReach.y, 0.0, 1.0);
    return vec4(sqrt(exposed(mix(light, fogColour, fog))), 1.0);
}
