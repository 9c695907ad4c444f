// An item in flight. Templates of these are found by their ids, in the tables of whoever lets
// something fly.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

class RewardMoveEffect : public Component {
public:
    virtual std::string EffectId() const = 0;

    // To a point, or to where a node is when the flight ends. Both are in the world.
    virtual Routine Move(Vector3 start, Vector3 end, float delay,
                         bool reverseIntermediatePoint) = 0;
    virtual Routine Move(Vector3 start, Ref<Node> end, float delay,
                         bool reverseIntermediatePoint) = 0;
    virtual void SetUnlimitedState(bool) {}
    virtual void DisableAndDestroy() = 0;  // its particles may end first
};

struct IRewardEffectsDatabase {
    virtual ~IRewardEffectsDatabase() = default;
    // A new one below the parent; null when there is none of this id.
    RewardMoveEffect* CreateMoveEffect(std::string_view effectId, Node& parent) const {
        return Create(effectId, nullptr, parent);
    }
    // Of exactly this class: what derives from it doesn't count.
    template <class T> T* CreateMoveEffectOfType(std::string_view effectId, Node& parent) const {
        return static_cast<T*>(Create(effectId, &typeid(T), parent));
    }

protected:
    virtual RewardMoveEffect* Create(std::string_view effectId, const std::type_info* exactClass,
                                     Node& parent) const = 0;
};
