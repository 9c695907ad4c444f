// Gradient noise from 0 to 1, 0.5 on average, with about one hill or valley per unit.
#pragma once

float SmoothNoise(double x, double y);
