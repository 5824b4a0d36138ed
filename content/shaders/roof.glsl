// 0 where the stand's roof hides the sun, 1 outside its long shadow. The opening is its middle and half its size.
float openToSun(vec3 point, vec4 opening, float roofHeight) {
    if (roofHeight <= 0.0) return 1.0;
    vec2 above = abs(point.xz + sun.xz / max(sun.y, 0.1) * (roofHeight - point.y) - opening.xy) - opening.zw;
    return 1.0 - smoothstep(-0.8, 0.8, max(above.x, above.y));
}

// Floodlights are aimed at the pitch: by night little of them reaches the stands.
float floodlit(vec3 point, vec4 opening) {
    vec2 off = abs(point.xz - opening.xy) - opening.zw + 12.0;
    return mix(clamp(1.0 - max(off.x, off.y) * 0.12, 0.28, 1.0), 1.0, opening.z > 0.0 ? daylight() : 1.0);
}
