// The id of something in the content, where there may be none: that isn't the same as an empty one.
#pragma once
#include <optional>
#include <string>

using OptionalId = std::optional<std::string>;
