// Registers the kinds of records in scenes. Each kind needs one line in the Register…Classes() of
// its room:
//
//   AddSceneAction<GiveStarActionLogic, IInventoryService>("GiveStar");
//
// After the logic, list the services that its constructor takes. A record without a logic only
// needs its kind: Kinds<ActionData>::Add<CommentActionData>("Comment").
//
// If a member names a person, an animation, a film or the like, also add it to the list in
// tools/archives/SceneNames.cpp. Otherwise the build doesn't find misspelt names.
#pragma once
#include "ActionLogic.h"
#include "ConditionLogic.h"
#include "boot/di/Container.h"
#include "foundation/records/kinds.h"

// AddSceneLogic collects the logics, and AddSceneLogicsTo adds them all to the container.
using AddLogicToContainer = void (*)(Container& c, std::string_view id);
void AddSceneLogic(std::string_view id, AddLogicToContainer add);
void AddSceneLogicsTo(Container& c);

template <class Registry, class Logic> struct RegisteredSceneLogic {
    template <class... Services>
    explicit RegisteredSceneLogic(Registry& registry, Services&... services) : logic(services...) {
        registry.Register(logic);
    }
    Logic logic;
};

template <class Logic, class... Services>
void AddSceneAction(std::string_view id, const char* file = __builtin_FILE()) {
    Kinds<ActionData>::Add<typename Logic::Data>(id, {}, file);
    AddSceneLogic(id, [](Container& c, std::string_view name) {
        c.AddClass<RegisteredSceneLogic<IActionLogicRegistry, Logic>, IActionLogicRegistry,
                   Services...>(name);
    });
}

template <class Logic, class... Services>
void AddSceneCondition(std::string_view id, const char* file = __builtin_FILE()) {
    Kinds<ConditionData>::Add<typename Logic::Data>(id, {}, file);
    AddSceneLogic(id, [](Container& c, std::string_view name) {
        c.AddClass<RegisteredSceneLogic<IConditionLogicRegistry, Logic>, IConditionLogicRegistry,
                   Services...>(name);
    });
}
