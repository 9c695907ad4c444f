// An item in flight. Code that lets items fly finds the templates by their effect ids, in an
// IRewardEffectsDatabase.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

class RewardMoveEffect : public Component {
public:
    virtual std::string EffectId() const = 0;

    // Flies to a point or to a node. Most effects follow the node if it moves. Positions are in
    // world space.
    virtual Routine Move(Vector3 start, Vector3 end, float delay,
                         bool reverseIntermediatePoint) = 0;
    virtual Routine Move(Vector3 start, Ref<Node> end, float delay,
                         bool reverseIntermediatePoint) = 0;
    virtual void SetUnlimitedState(bool) {}
    virtual void DisableAndDestroy() = 0;  // lets its particles finish first
};

struct IRewardEffectsDatabase {
    virtual ~IRewardEffectsDatabase() = default;
    // Creates an effect below the parent. Null if there is none with this id.
    RewardMoveEffect* CreateMoveEffect(std::string_view effectId, Node& parent) const {
        return Create(effectId, nullptr, parent);
    }
    // Only finds effects of exactly this class, not of derived ones.
    template <class T> T* CreateMoveEffectOfType(std::string_view effectId, Node& parent) const {
        return static_cast<T*>(Create(effectId, &typeid(T), parent));
    }

protected:
    virtual RewardMoveEffect* Create(std::string_view effectId, const std::type_info* exactClass,
                                     Node& parent) const = 0;
};
