#include "ConditionLogic.h"

#include "foundation/log/log.h"

#include <algorithm>

static constexpr LogCategory conditionsLog{"cutscenes"};

bool ConditionsHold(const ActionData& action, const IConditionLogicRegistry& logicRegistry) {
    return std::ranges::all_of(action.Conditions, [&](const auto& condition) {
        IConditionLogic* const logic = condition ? logicRegistry.GetLogic(*condition) : nullptr;
        if (!logic)
            Log::Warning(conditionsLog, "A condition has an unknown kind, so it counts as not met");
        return logic && logic->ConditionHolds(*condition);
    });
}
