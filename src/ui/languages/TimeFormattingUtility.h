// Short times, such as "2d 5h". The letters depend on the language.
#pragma once
#include "foundation/time/date.h"

namespace TimeFormattingUtility {
//                                     0s     45s     600s    3600s     3725s  1 day
//   GetShorthandTime                  0m 0s  0m 45s  10m     1h 0m 0s  1h 2m  1d 0s
//   GetShorthandTimeWithNoZeroValues  0s     45s     10m     1h        1h 2m  1d
//   GetSignificantShorthandTime       0s     45s     10m 0s  1h 0m     1h 2m  1d 0h
std::string GetShorthandTime(TimeSpan timeSpan);
std::string GetShorthandTimeWithNoZeroValues(TimeSpan timeSpan);
std::string GetSignificantShorthandTime(TimeSpan timeSpan);

std::string GetShorthandTime(int timeInSeconds);
std::string GetShorthandTimeWithNoZeroValues(int timeInSeconds);
std::string GetSignificantShorthandTime(int timeInSeconds);
}  // namespace TimeFormattingUtility
