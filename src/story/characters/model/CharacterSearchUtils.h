// Finds parts of a person's model by name. Skeletons may add a prefix to the names of their bones:
// "wrenna:hand_L".
#pragma once
#include <string_view>

class Node;

namespace CharacterSearchUtils {
// Includes inactive nodes. If there is no such name, looks for one that ends with the part after
// the ":".
Node* FindObject(std::string_view nameToSearch, Node& searchRoot);
enum class Match { WholeName, End };
Node* FindObjectRecursive(std::string_view name, Node& toSearch, Match match);
}  // namespace CharacterSearchUtils

namespace CharacterStringHelper {
bool EndsWithCaseIgnored(std::string_view text, std::string_view end);
}
