// Gusts wander over the land; what stands together leans together.
vec2 breeze(vec3 root, vec3 at) {
	float swell = noise(root.xz * 0.15 - vec2(time * 0.35 * wind, 0)) * 1.6 - 0.3;
	float flutter = sin(time * 2.1 * wind + at.x * 1.7 + at.z * 1.3) * 0.35;
	float leaning = 0.0;
	if (wind > 1.0) {  // a real wind doesn't let them stand up again; the higher, the farther they lean
		leaning = (wind - 1.0) * (1.2 + 1.1 * max(at.y - root.y, 0.0) + 2.6 * smoothstep(0.35, 0.75, gust(root.xz)));
	}
	return vec2(1.0, 0.35) * ((swell + flutter) * wind + leaning);
}
