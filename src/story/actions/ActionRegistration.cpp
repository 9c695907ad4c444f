#include "ActionRegistration.h"

#include <string>
#include <vector>

namespace {
struct SceneLogicEntry {
    std::string id;
    AddLogicToContainer add;
};

std::vector<SceneLogicEntry>& AllSceneLogics() {
    static std::vector<SceneLogicEntry> all;
    return all;
}
}  // namespace

void AddSceneLogic(std::string_view id, AddLogicToContainer add) {
    AllSceneLogics().push_back({std::string(id), add});
}

void AddSceneLogicsTo(Container& c) {
    for (const auto& [id, add] : AllSceneLogics()) add(c, id);
}
