// Parts of views that look different for some kinds of levels. Each has entries with the context
// that they are for.
#pragma once
#include "ILevelPlayingContextVisuals.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"
#include "level/session/LevelPlayingContext.h"

#include <optional>

class Graphic;
class Image;
class Text;
struct IAvailableLevelPlayingContext;
struct Picture;

// What is left out is any.
struct LevelPlayingContextDataContainer {
    void Members(MemberList& m);
    void OnMembersRead() {
        context_ = LevelPlayingContext(playFlowIdentifier_, levelTypeIdentifier_,
                                       levelDifficultyIdentifier_);
    }
    const LevelPlayingContext& Context() const { return context_; }

private:
    std::string playFlowIdentifier_, levelTypeIdentifier_, levelDifficultyIdentifier_;
    LevelPlayingContext context_;
};

struct LevelPlayingContextObject : LevelPlayingContextDataContainer {
    void Members(MemberList& m);
    Ref<Node> gameObject;
};

struct LevelPlayingContextGraphics : LevelPlayingContextDataContainer {
    void Members(MemberList& m);
    Colour mainGraphicsColor, shadowColor, outlineColor;
    bool shadowEnabled = false, outlineEnabled = false;
};

struct LevelPlayingContextSprite : LevelPlayingContextDataContainer {
    void Members(MemberList& m);
    const Picture* sprite = nullptr;
};

// Shows the nodes whose context fits wholly, or else the one that fits best, if that is wanted.
class LevelPlayingContextObjectSelector : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    bool usePartialMatchAsDefault_ = false;
    std::vector<LevelPlayingContextObject> contextObjects_;
};

// These two stay as they are when nothing fits.
class LevelPlayingContextColorSwitcher : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    Ref<Graphic> mainGraphics_;  // outline and shadow are those of a text
    bool usePartialMatchAsDefault_ = false;
    std::vector<LevelPlayingContextGraphics> contexts_;
};

class LevelPlayingContextImageSwitcher : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    Ref<Image> icon_;
    bool usePartialMatchAsDefault_ = false;
    std::vector<LevelPlayingContextSprite> spriteContexts_;
};

class LevelPlayingContextLevelDifficultyTagStrings : public Component,
                                                     public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    Ref<Text> text_;
};

// On screens that offer the next level: tells all below it what kind of level that is.
class LevelPlayingContextVisualizer : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("onlyAllowOneUpdate", onlyAllowOneUpdate_); }
    void InjectAvailableContext(IAvailableLevelPlayingContext& availableContext);
    void UpdateVisuals();

private:
    bool onlyAllowOneUpdate_ = false, updatedVisuals_ = false;
    IAvailableLevelPlayingContext* availableLevelPlayingContext_ = nullptr;
    Connection contextChanged_;
};

class AvailableLevelPlayingContextLifecycleHandler
    : ComponentLifecycleHandler<LevelPlayingContextVisualizer> {
public:
    explicit AvailableLevelPlayingContextLifecycleHandler(IAvailableLevelPlayingContext& context)
        : ComponentLifecycleHandler(InitializationTiming::Creation), context_(context) {}

private:
    void InitializeComponent(LevelPlayingContextVisualizer& visualizer) override {
        visualizer.InjectAvailableContext(context_);
    }
    IAvailableLevelPlayingContext& context_;
};
