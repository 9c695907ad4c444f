// Parts of views that look different in some kinds of levels. Most have a list of entries, one for
// each kind of level with a look of its own.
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

// Parts of the context that are left out become "any".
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

// Shows the nodes whose context matches fully. If there are none and usePartialMatchAsDefault is
// set, shows the one with the best partial match.
class LevelPlayingContextObjectSelector : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    bool usePartialMatchAsDefault_ = false;
    std::vector<LevelPlayingContextObject> contextObjects_;
};

// Sets the colours of the entry that matches. If none does, keeps the old ones.
class LevelPlayingContextColorSwitcher : public Component, public ILevelPlayingContextVisuals {
public:
    void Members(MemberList& m) override;
    void UpdateVisuals(const LevelPlayingContext& context) override;

private:
    Ref<Graphic> mainGraphics_;  // outlines and shadows only work for a text
    bool usePartialMatchAsDefault_ = false;
    std::vector<LevelPlayingContextGraphics> contexts_;
};

// Sets the picture of the entry that matches. If none does, keeps the old one.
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

// For views that offer the next level: shows its kind in all ILevelPlayingContextVisuals below the
// node. Updates them when the kind changes, unless onlyAllowOneUpdate is set.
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
