// The view of a booster that is used on the board: an effect that follows the state of the
// booster's rules. The rules never wait for it.
#pragma once
#include "board/boosters/IBoardBooster.h"
#include "board/view/board/BoardEffect.h"
#include "board/view/board/VisualBoard.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <typeinfo>

class IVisualBooster : public BoardEffect {
public:
    void Members(MemberList& m) override;
    virtual const std::type_info& BoosterType() const = 0;
    virtual Coord GetEffectSpawnPos(Coord target, const VisualBoard& visualBoard) const = 0;
    bool Flies() const override { return true; }
    void OnUpdate() override;

protected:
    SoundEffect startSound_;    // played as soon as the booster starts
    Vector2 scrolledDistance_;  // how far the board had scrolled by the last frame
};

// For boosters of class T. The parameters are the booster, the board and the state of this run.
template <class T, class State = BoosterRunState> class VisualBooster : public IVisualBooster {
public:
    const std::type_info& BoosterType() const override { return typeid(T); }

protected:
    virtual Routine AnimationLogic(VisualBoard& visualBoard,
                                   std::shared_ptr<const State> state) = 0;

private:
    Routine AnimationLogic(EffectParameters parameters) final {
        VisualBoard& visualBoard = *std::any_cast<VisualBoard*>(parameters.at(1));
        scrolledDistance_ = Vector2(visualBoard.ScrolledDistance());
        visualBoard.SoundPlayer().Play(startSound_);
        const auto state = std::any_cast<std::shared_ptr<const BoosterRunState>>(parameters.at(2));
        return AnimationLogic(visualBoard, std::dynamic_pointer_cast<const State>(state));
    }
};
