// Finds the parts of a person's model by name. Skeletons may put a name of their own before those
// of their bones: "wrenna:hand_L".
#pragma once
#include <string_view>

class Node;

namespace CharacterSearchUtils {
// Also among nodes that are switched off. A name that isn't there is looked for by its end, behind
// the ":".
Node* FindObject(std::string_view nameToSearch, Node& searchRoot);
enum class Match { WholeName, End };
Node* FindObjectRecursive(std::string_view name, Node& toSearch, Match match);
}  // namespace CharacterSearchUtils

namespace CharacterStringHelper {
bool EndsWithCaseIgnored(std::string_view text, std::string_view end);
}
