// The content around and behind a board, which depends on the kind of level. All main levels use
// the same.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"
#include "level/session/LevelPlayingContext.h"

#include <optional>

struct ILevelAttemptViewComponent;
struct ILevelPlayStateReader;
struct IViewElementsAnimator;

// Where a board is in its area if it doesn't fill it.
NAMED_ENUM(GameboardAnchorPosition, Center, TopLeft, Left, BottomLeft, BottomCenter, BottomRight,
           Right, TopRight, TopCenter)

// In cells. Smaller levels are drawn as if they were this large.
struct MinBoardSize {
    int minBoardX = 0, minBoardY = 0;
};

// Implemented by a component of the content's template, which is put into the game view.
struct IGameViewContent {
    virtual ~IGameViewContent() = default;
    virtual Node& ContentRoot() = 0;
    virtual GameboardAnchorPosition GameboardPosition() const = 0;
    virtual Node* GameboardRect() = 0;  // null: the board view uses its own
    // If this is empty, the board view uses its own.
    virtual std::optional<MinBoardSize> OverrideMinBoardSize() const = 0;
    virtual void Initialize(const ILevelPlayStateReader& playStateReader) = 0;

    virtual Routine AnimateBeginning(IViewElementsAnimator& gameViewAnimator,
                                     IViewElementsAnimator& gameboardViewAnimator) = 0;
    virtual Routine AnimateEnd(IViewElementsAnimator& gameViewAnimator,
                               IViewElementsAnimator& gameboardViewAnimator) = 0;
    virtual Routine CleanUp() = 0;
};

// The background, in a view of its own that stays open from one level to the next.
struct IGameViewBackgroundContent {
    virtual ~IGameViewBackgroundContent() = default;
    virtual bool RequiresFullReset() const = 0;  // the next level needs another background
    virtual void AttachToParent(Node& parent) = 0;
    virtual Routine WaitUntilLoaded() = 0;
    virtual Routine AnimateOut() = 0;
    virtual Routine CleanUp() = 0;
};

struct IGameViewContentAssets {
    virtual ~IGameViewContentAssets() = default;
    // Null until the content is loaded.
    virtual Ref<IGameViewContent> GetGameViewContent() const = 0;
    virtual Ref<IGameViewBackgroundContent> GetGameViewBackgroundContent() const = 0;
};

struct IGameViewContentFactory {
    virtual ~IGameViewContentFactory() = default;
    virtual bool CanCreateValidContent(const LevelPlayingContext& context) const = 0;
    virtual bool IsContentLoaded(const LevelPlayingContext& context) const = 0;
    virtual bool IsContentReadyToBeLoaded(const LevelPlayingContext& context) const = 0;
    virtual void Unload(const LevelPlayingContext& context) = 0;
    virtual Routine WaitForContentToBeLoaded(LevelPlayingContext context,
                                             EnumeratorResult<bool> loadSucceded) = 0;
    virtual Routine CreateViewContent(LevelPlayingContext context,
                                      EnumeratorResult<Ref<IGameViewContent>> result) = 0;
    virtual Routine CreateBackgroundContent(
        LevelPlayingContext context, EnumeratorResult<Ref<IGameViewBackgroundContent>> result) = 0;
};

struct IGameViewContentFactoryRegistry {
    virtual ~IGameViewContentFactoryRegistry() = default;
    // The first factory that supports a context and is ready creates its content.
    virtual void Register(IGameViewContentFactory& gameViewContentFactory) = 0;
    virtual void Unregister(IGameViewContentFactory& gameViewContentFactory) = 0;
};

struct IGameViewContentAssetsFactory {
    virtual ~IGameViewContentAssetsFactory() = default;
    virtual Routine CreateAssets(
        LevelPlayingContext context,
        EnumeratorResult<std::shared_ptr<IGameViewContentAssets>> assets) = 0;
    virtual void Unload(const LevelPlayingContext& context) = 0;
};
