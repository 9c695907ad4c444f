// The id of something in the content. No id isn't the same as an empty one.
#pragma once
#include <optional>
#include <string>

using OptionalId = std::optional<std::string>;
