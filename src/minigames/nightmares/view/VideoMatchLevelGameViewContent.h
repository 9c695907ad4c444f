// Around the board of a dream: its goal panel, and how it starts and ends. It's created for each
// attempt.
#pragma once
#include "VideoMatchLevelBackgroundContent.h"

class VideoMatchLevelGameViewContent : public Component, public IGameViewContent {
public:
    void Members(MemberList& m) override;
    void AddVideoMatchLevelContent(VideoMatchLevelBackgroundContent& backgroundContent) {
        backgroundContent_ = backgroundContent;
    }

    Node& ContentRoot() override { return *root_; }
    GameboardAnchorPosition GameboardPosition() const override { return anchorPosition_; }
    Node* GameboardRect() override { return gameboardRect_.Get(); }
    std::optional<MinBoardSize> OverrideMinBoardSize() const override {
        return MinBoardSize{minGameboardSizeX_, minGameboardSizeY_};
    }
    void Initialize(const ILevelPlayStateReader& playStateReader) override {
        playStateReader_ = &playStateReader;
        backgroundContent_->SetPlayState(playStateReader);
    }
    Routine AnimateBeginning(IViewElementsAnimator&, IViewElementsAnimator&) override {
        return backgroundContent_->AnimateStartState();
    }
    Routine AnimateEnd(IViewElementsAnimator&, IViewElementsAnimator&) override {
        return backgroundContent_->AnimateEndState();
    }
    Routine CleanUp() override;

protected:
    Routine WaitForAnimatingPieces() const;

    const ILevelPlayStateReader* playStateReader_ = nullptr;
    Ref<VideoMatchLevelBackgroundContent> backgroundContent_;

private:
    Ref<Node> root_, gameboardRect_, animatingPieceParents_;
    GameboardAnchorPosition anchorPosition_ = GameboardAnchorPosition::Center;
    int minGameboardSizeX_ = 0, minGameboardSizeY_ = 0;  // cells
};
