// Shown over a level while the player uses a booster: everything but the board's cells is dimmed,
// and a text explains the booster. Some overlays also ask for confirmation.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "level/session/ILevelAttemptViewController.h"

class Graphic;
class Text;
struct IBoardHighlights;
struct IBoosterDefinition;
struct IGameboardFacade;

// A part of an overlay that is animated in and out. It can be anywhere below the overlay's node.
struct IBoosterOverlayAnimatedItem {
    virtual ~IBoosterOverlayAnimatedItem() = default;
    virtual Routine Show() = 0;
    virtual Routine Hide() = 0;
};

// Fades in a dark image, or a MaskedVeil, which has holes.
class BoosterOverlayFade : public Component, public IBoosterOverlayAnimatedItem {
public:
    void Members(MemberList& m) override;
    Routine Show() override { return Fade(*this, 0, overlayAlpha_, overlayFadeInDuration_); }
    Routine Hide() override { return Fade(*this, overlayAlpha_, 0, overlayFadeOutDuration_); }

private:
    static Routine Fade(Ref<BoosterOverlayFade> fade, float from, float to, float duration);
    void Set(float alpha);

    Ref<Graphic> image_;
    float overlayFadeInDuration_ = 0.25f, overlayFadeOutDuration_ = 0.1f;  // seconds
    float overlayAlpha_ = 0.5f;
};

class BoosterConfirmationButton : public Component {
public:
    void Actions(ActionList& a) override;
    Routine WaitForConfirmationButton(EnumeratorResult<bool> doBooster);

private:
    Event<> OnClick, OnCancel;
};

class BoosterConfirmationOverlay : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnDestroyed() override { HideHighlights(); }

    void Initialize(IGameboardFacade& gameboard, const IBoosterDefinition& boosterInfo);
    Routine Show();
    Routine Hide();

private:
    std::vector<IBoosterOverlayAnimatedItem*> AnimatedItems() const;
    void ShowHighlights();
    void HideHighlights();

    Ref<Text> title_, boosterInfoText_;
    Ref<Node> background_;
    Ref<IBoardHighlights> boardHighlights_;
    bool hasHighlights_ = false;
    IGameboardFacade* gameboard_ = nullptr;
};

// The node that overlays are added to. There's only one overlay at a time.
class BoosterConfirmationOverlayContainer : public Component, public IPlayerPrompt {
public:
    void OnDestroyed() override { showOverlayFiber_.Terminate(); }

    // If the overlay asks for confirmation, the board is blocked until the player answers, and the
    // result is the answer. Other overlays stay until HideOverlay, and the result is false at once.
    // If an overlay is already open, this only hides it.
    Routine ShowOverlay(std::string boosterId, const IBoosterDefinition& boosterInfo,
                        IGameboardFacade& gameboard,
                        EnumeratorResult<bool> boosterTriggeredFromOverlay);
    void HideOverlay();
    bool IsPromptOpen() const override;

private:
    static Routine AskForConfirmation(Ref<BoosterConfirmationOverlayContainer> container,
                                      std::string boosterId, const IBoosterDefinition* boosterInfo,
                                      IGameboardFacade* gameboard, EnumeratorResult<bool> agreed);
    static Routine HideOverlayFlow(Ref<BoosterConfirmationOverlay> overlay);
    void CreateOverlay(const std::string& boosterId, const IBoosterDefinition& boosterInfo,
                       IGameboardFacade& gameboard);

    Ref<BoosterConfirmationOverlay> overlay_;
    Fiber showOverlayFiber_, hideOverlayFiber_;
};
