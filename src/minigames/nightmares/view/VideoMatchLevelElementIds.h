// Parts of the screen around a dream, by their elementId in Nightmares/Frame.json. A dream may
// leave some out, so an id that matches none has no effect.
#pragma once
#include <string_view>

namespace VideoMatchLevelElementIds {
inline constexpr std::string_view VideoMatchLevelWinActionIn = "VideoMatchLevelWinActionIn";
inline constexpr std::string_view VideoMatchLevelWinActionOut = "VideoMatchLevelWinActionOut";
inline constexpr std::string_view VideoMatchLevelWinAction = "VideoMatchLevelWinAction";
inline constexpr std::string_view VideoMatchLevelWinAnimation = "VideoMatchLevelWinAnimation";
inline constexpr std::string_view VideoMatchLevelWinText = "VideoMatchLevelWinText";
inline constexpr std::string_view VideoMatchLevelFailedActionIn = "VideoMatchLevelFailedActionIn";
inline constexpr std::string_view VideoMatchLevelFailedActionOut = "VideoMatchLevelFailedActionOut";
}  // namespace VideoMatchLevelElementIds
