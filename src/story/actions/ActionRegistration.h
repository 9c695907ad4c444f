// How rooms make their records known. In its Register…Classes(), one line each:
//
//   AddSceneAction<GiveStarActionLogic, IInventoryService>("GiveStar");
//
// The services are what the logic's constructor takes. A record without a logic is only a kind:
// Kinds<ActionData>::Add<CommentActionData>("Comment").
#pragma once
#include "ActionLogic.h"
#include "ConditionLogic.h"
#include "boot/di/Container.h"
#include "foundation/records/kinds.h"

// The logics that are built with the game, one entry for each line.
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
