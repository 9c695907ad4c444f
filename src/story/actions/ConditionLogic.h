// Checks whether conditions of one kind hold.
#pragma once
#include "CutsceneData.h"

#include <typeindex>

struct IConditionLogic {
    virtual ~IConditionLogic() = default;
    virtual std::type_index DataType() const = 0;
    virtual bool ConditionHolds(const ConditionData& data) = 0;
};

template <class T> struct ConditionLogic : IConditionLogic {
    using Data = T;
    virtual bool AssessCondition(const T& data) = 0;

    std::type_index DataType() const final { return typeid(T); }
    bool ConditionHolds(const ConditionData& data) final {
        return AssessCondition(dynamic_cast<const T&>(data));
    }
};

struct IConditionLogicRegistry {
    virtual ~IConditionLogicRegistry() = default;
    virtual void Register(IConditionLogic& logic) = 0;  // replaces an earlier one for this kind
    // Looks for the condition's exact class. Null if no logic is registered for it; the condition
    // then doesn't hold.
    virtual IConditionLogic* GetLogic(const ConditionData& data) const = 0;
};

// Whether all conditions of a record hold right now.
bool ConditionsHold(const ActionData& action, const IConditionLogicRegistry& logicRegistry);
