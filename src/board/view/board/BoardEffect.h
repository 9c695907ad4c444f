// A short effect on the board: a burst, a flash, a flying rocket head. It destroys itself when it
// ends.
#pragma once
#include "StillPlaying.h"
#include "VisualPiece.h"
#include "board/model/MatchColors.h"
#include "foundation/values/colour.h"

#include <any>
#include <optional>

// The parameters of an effect, such as MatchColors, a const RuntimeState* or a rocket head. Each
// kind of effect expects its own.
using EffectParameters = std::vector<std::any>;

// Belongs on the root node of an effect's template. This kind lasts for its duration, or until its
// particles are gone if that takes longer. If the first parameter has a colour, the effect is
// tinted in it. More kinds are in EffectKinds.h.
class BoardEffect : public Component, public IPlayingAnimation {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;  // starts the effect, unless StartEffect was called before

    void StartEffect(EffectParameters parameters);  // runs its first step at once
    void Terminate();                               // removes it without calling onFinished
    bool IsPlaying() const override { return !logic_.IsTerminated(); }
    // If true, the effect isn't cut off at the edge of a scrolling board.
    virtual bool Flies() const { return false; }
    static Routine WaitUntilFinished(Ref<BoardEffect> effect);

    std::function<void()> onFinished;
    Colour tint;  // for all parts that take a tint

protected:
    virtual Routine AnimationLogic(EffectParameters parameters);
    // If this returns nullopt, the effect keeps the template's colour.
    virtual std::optional<Colour> FindColor(MatchColors colours) const;
    virtual void SetColor(Colour colour);

private:
    void ApplyColour(const EffectParameters& parameters);
    Routine AnimateAndDespawn(EffectParameters parameters);

    float duration_ = 0.5f;
    bool started_ = false;
    Fiber logic_;
};

// The depth of things that are in front of all pieces.
inline constexpr float depthInFrontOfPieces = -30;

// Adds an effect as a child of the board. Returns null if the name is empty, or if the template is
// missing or broken.
BoardEffect* SpawnEffectInstance(VisualBoard& board, const std::string& effect, Vector3 localPos,
                                 EffectParameters parameters = {});

// Puts an effect in front of all pieces, on a cell or between cells.
BoardEffect* SpawnEffectOverCell(VisualBoard& board, const std::string& effect, Vector2 cell);

// The colour in which things glow for a piece of this colour. For several colours or none, returns
// the second argument.
Colour GlowOf(MatchColors colours, Colour otherwise);

// A picture in an effect. It grows and fades by its curves, and flies with its speed and gravity.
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
    bool isTinted_ = true;
};
