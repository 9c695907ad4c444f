// Hills and valleys from 0 to 1, about one for each unit; 0.5 on average.
#pragma once

float SmoothNoise(double x, double y);
