// 0 where the stand's roof hides the sun, 1 outside its long shadow. The opening is its middle and half its size.
float openToSun(vec3 point, vec4 opening, float roofHeight) {
    if (roofHeight <= 0.0) return 1.0;
    vec2 above = abs(point.xz + sun.xz / max(sun.y, 0.1) * (roofHeight - point.y) - opening.xy) - opening.zw;
    return 1.0 - smoothstep(-0.8, 0.8, max(above.x, above.y));
}
