#include "NativePlugins.h"

#include "foundation/log/log.h"

#include <algorithm>

namespace {
constexpr LogCategory plugins{"Plugins"};

struct Known {
    std::string_view name;
    INativePlugin* plugin;
};
std::vector<Known>& All() {
    static std::vector<Known> all;
    return all;
}
}  // namespace

AndroidPluginManager::Registration::Registration(std::string_view name, INativePlugin& plugin)
    : plugin_(plugin) {
    All().push_back({name, &plugin});
}

AndroidPluginManager::Registration::~Registration() {
    std::erase_if(All(), [this](const Known& known) { return known.plugin == &plugin_; });
}

// Finds the latest plug-in with that name, so that tests can override plug-ins.
INativePlugin* AndroidPluginManager::Find(std::string_view name) {
    const auto found = std::find_if(All().rbegin(), All().rend(),
                                    [&](const Known& known) { return known.name == name; });
    if (found != All().rend()) return found->plugin;
    Log::Error(plugins, "Failed to get plugin named {0}", name);
    return nullptr;
}
