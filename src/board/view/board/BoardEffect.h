// Something short that is seen on the board: a burst, a flash, a flying rocket head. It goes by
// itself.
#pragma once
#include "StillPlaying.h"
#include "VisualPiece.h"
#include "board/model/MatchColors.h"
#include "foundation/values/colour.h"

#include <any>
#include <optional>

// What an effect is told by whoever spawns it: MatchColors, a const RuntimeState*, a rocket head.
// Each kind takes what it understands.
using EffectParameters = std::vector<std::any>;

// On the root of an effect's template. This kind lasts its duration, and until its particles are
// gone. It shines in the colour that comes first among its parameters, if one does. More kinds are
// in EffectKinds.h.
class BoardEffect : public Component, public IPlaying {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;  // a copy that nobody has started starts by itself

    void StartEffect(EffectParameters parameters);  // what comes first is seen in this frame
    void Terminate();                               // it vanishes, and onFinished isn't called
    bool IsPlaying() const override { return !logic_.IsTerminated(); }
    virtual bool Flies() const { return false; }  // else it belongs to its place on the board
    static Routine WaitUntilFinished(Ref<BoardEffect> effect);

    std::function<void()> onFinished;
    Colour tint;  // of all its parts that take one

protected:
    virtual Routine AnimationLogic(EffectParameters parameters);
    virtual std::optional<Colour> FindColor(MatchColors colours) const;  // none: the template's
    virtual void SetColor(Colour colour);

private:
    void TakeColour(const EffectParameters& parameters);
    Routine AnimateAndDespawn(EffectParameters parameters);

    float duration_ = 0.5f;
    bool started_ = false;
    Fiber logic_;
};

// The depth of what is to be seen before all pieces.
inline constexpr float beforeAllPieces = -30;

// Effects are children of the board. None when there is no such template, or no name of one.
BoardEffect* SpawnEffectInstance(VisualBoard& board, const std::string& effect, Vector3 localPos,
                                 EffectParameters parameters = {});

// Over a cell, or between some, before all pieces.
BoardEffect* SpawnEffectOverCell(VisualBoard& board, const std::string& effect, Vector2 cell);

// How things in the colour of a piece shine; several colours, or none, shine otherwise.
Colour GlowOf(MatchColors colours, Colour otherwise);

// One picture of an effect: it grows, fades and flies by its curves.
class EffectPart : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;

private:
    void Show();

    Curve size_, alpha_;
    Vector2 speed_;
    float gravity_ = 0, spin_ = 0, time_ = 0;
    bool takesTint_ = true;
};
