// The items that events can ask for, as named in the configuration. Each needs a piece in
// CollectionEventsConverter, otherwise it's never counted, and a picture in
// content/CollectionEvents/IconCollection.json.
#pragma once
#include <array>
#include <string_view>

namespace CollectItemNames {
inline constexpr std::string_view NORMAL_BLUE = "Normal Blue";
inline constexpr std::string_view NORMAL_RED = "Normal Red";
inline constexpr std::string_view NORMAL_GREEN = "Normal Green";
inline constexpr std::string_view NORMAL_YELLOW = "Normal Yellow";
inline constexpr std::string_view NORMAL_PINK = "Normal Pink";
inline constexpr std::string_view ROCKETS = "Rockets";
inline constexpr std::string_view SEEKERS = "Seekers";
inline constexpr std::string_view MAGIC = "Magic";
inline constexpr std::string_view BOMB = "Bomb";

inline constexpr std::array all = {BOMB,        MAGIC,       ROCKETS,      SEEKERS,      NORMAL_RED,
                                   NORMAL_BLUE, NORMAL_PINK, NORMAL_GREEN, NORMAL_YELLOW};
}  // namespace CollectItemNames
