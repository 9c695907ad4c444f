// The content around and behind the boards of main levels.
#pragma once
#include "IGameViewContent.h"

class Graphic;

// Makes few demands on the level's layout: the board is centred, and the state reader given to
// Initialize is ignored.
class MainGameViewContent : public Component, public IGameViewContent {
public:
    void Members(MemberList& m) override;

    Node& ContentRoot() override { return *root_; }
    GameboardAnchorPosition GameboardPosition() const override {
        return GameboardAnchorPosition::Center;
    }
    // Null because this content has no rectangle of its own for the board. Callers must check
    // before they use the pointer.
    Node* GameboardRect() override { return nullptr; }
    // Empty means that the minimum size isn't overridden.
    std::optional<MinBoardSize> OverrideMinBoardSize() const override { return {}; }
    void Initialize(const ILevelPlayStateReader&) override {}
    Routine AnimateBeginning(IViewElementsAnimator&, IViewElementsAnimator&) override;
    Routine AnimateEnd(IViewElementsAnimator& gameViewAnimator,
                       IViewElementsAnimator& gameboardViewAnimator) override;
    Routine CleanUp() override;

private:
    Ref<Node> root_;
};

// Has two handles: root_ is what gets moved to another parent, background_ is what gets faded.
class MainGameViewContentBackground : public Component, public IGameViewBackgroundContent {
public:
    void Members(MemberList& m) override;

    bool RequiresFullReset() const override { return false; }
    void AttachToParent(Node& parent) override;
    Routine WaitUntilLoaded() override;
    Routine AnimateOut() override;
    Routine CleanUp() override;

private:
    Ref<Node> root_;
    Ref<Graphic> background_;
};

// Creates the content of main levels, and of kinds of levels without content of their own.
class MainGameViewContentFactory : public IGameViewContentFactory {
public:
    // Accepts whatever context it is given. Where several factories are asked in turn, this one
    // has to come last, or it would hide those after it.
    bool CanCreateValidContent(const LevelPlayingContext&) const override { return true; }
    // Can be constant because the factory keeps no loaded state, which is also why Unload is
    // empty.
    bool IsContentLoaded(const LevelPlayingContext&) const override { return true; }
    bool IsContentReadyToBeLoaded(const LevelPlayingContext&) const override { return true; }
    void Unload(const LevelPlayingContext&) override {}
    Routine WaitForContentToBeLoaded(LevelPlayingContext context,
                                     EnumeratorResult<bool> loadSucceded) override;
    Routine CreateViewContent(LevelPlayingContext context,
                              EnumeratorResult<Ref<IGameViewContent>> result) override;
    Routine CreateBackgroundContent(
        LevelPlayingContext context,
        EnumeratorResult<Ref<IGameViewBackgroundContent>> result) override;
};
