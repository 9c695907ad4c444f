// What is seen of a booster that is used on the board.
#pragma once
#include "board/view/board/BoardEffect.h"

#include <typeinfo>

class VisualBoard;

class IVisualBooster : public BoardEffect {
public:
    virtual const std::type_info& BoosterType() const = 0;
    virtual Vector3 GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const = 0;
};

// For the booster with this kind of definition. Its parameters are the definition, the board and,
// if there is any, the booster's state.
template <class T> class VisualBooster : public IVisualBooster {
public:
    const std::type_info& BoosterType() const override { return typeid(T); }

protected:
    virtual Routine AnimationLogic(const T* definition, VisualBoard& visualBoard,
                                   std::any stateData) = 0;

private:
    Routine AnimationLogic(EffectParameters parameters) final {
        return AnimationLogic(std::any_cast<const T*>(parameters.at(0)),
                              *std::any_cast<VisualBoard*>(parameters.at(1)),
                              parameters.size() > 2 ? parameters[2] : std::any());
    }
};
