// The view of a board, with a VisualPiece for each visible piece. It runs the board's ticks and
// turns presses into moves. One unit is a cell, and smaller depths are in front.
#pragma once
#include "BoardFeedback.h"
#include "StillPlaying.h"
#include "SwapAnimation.h"
#include "SwapDetector.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/play/IVisualsInputDataProvider.h"
#include "engine/draw/cameras/camera.h"

#include <map>

class GameBoard;
struct ILevelAttempt;

// A component of the visual board's node, for something that concerns the whole board. When it's
// initialized, the VisualPieces already exist.
class VisualSystem : public Component {
public:
    virtual void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) = 0;
};

// Implemented by a component of the visual board's node. While a board scrolls, its pieces aren't
// drawn exactly on their cells.
struct IVisualPositionOffsetSystem {
    virtual ~IVisualPositionOffsetSystem() = default;
    virtual Vector2 NormalPieceOffset() const = 0;   // from the cells to their pieces
    virtual Vector2 CameraLookupOffset() const = 0;  // from a cell to where the player touches it
    virtual Coord ScrolledDistance() const { return {}; }  // how far the board has scrolled
    // The visible part of the board, in cells. New pieces come in from outside it. Returns nullopt
    // if the board doesn't scroll.
    virtual std::optional<Rect> VisibleArea() const { return {}; }
};

class VisualBoard : public Component,
                    public IGameBoardInputMapping,
                    public IVisualsInputDataProvider,
                    public IPlayingAnimation {
public:
    StillPlaying runningAnimations;
    Event<Piece&, VisualPiece&> VisualPieceCreated;
    Event<> BoardCameraChanged;

    void Initialize(GameBoard& gameBoard, ILevelAttempt& levelAttempt);
    void OnFixedStep() override;
    void OnUpdate() override;

    GameBoard& GetGameBoard() const { return *gameBoard_; }
    ILevelAttempt& LevelAttempt() const { return *levelAttempt_; }
    void SetCamera(Camera& camera);
    Camera* BoardCamera() const { return camera_.Get(); }

    IGameBoardSoundPlayer& SoundPlayer();
    IHapticFeedback& HapticFeedback();

    VisualPiece* CreateVisualPieceInstance(std::string_view id, Node& parent);
    VisualPiece* GetVisualPiece(const Piece& piece) const;
    VisualPiece* TryGetVisualPiece(Coord coord) const;  // the oldest one in this cell
    VisualPiece* TryGetTopTappableVisualPieceInCell(Coord coord) const;

    void Press();                                  // the pointer went down on the board
    bool IsPressed() const { return isPressed_; }  // until the pointer is released
    void RegisterInput(const SwapInputInfo& info);
    bool IsBusyHandlingInput() const { return swap_.IsAnimating(); }
    bool CanAcceptInput() const override;
    bool IsPlaying() const override;  // until the board is stable and no swap is shown

    Vector2 NormalPieceOffset() const {
        return offsetSystem_ ? offsetSystem_->NormalPieceOffset() : Vector2();
    }
    Coord ScrolledDistance() const {
        return offsetSystem_ ? offsetSystem_->ScrolledDistance() : Coord();
    }
    std::optional<Rect> VisibleArea() const {
        return offsetSystem_ ? offsetSystem_->VisibleArea() : std::nullopt;
    }
    // From 10 for the lowest layer to -30 for the highest, and up to 1 more for the rows. The
    // depths in the templates of content/GameBoard are chosen to fit these.
    float GetDepth(float row, int boardLayer) const {
        return 10 - 10 * float(boardLayer) + depthPerRow_ * row;
    }
    Vector2 GetBoardCenter() const;

    static Coord ToCoord(Vector2 place);  // the cell at this place
    Vector2 InputToBoardPos() const;      // in cells
    Coord InputToCoord() const override;
    Vector2 CoordToScreenPoint(Coord coord) const override;
    Vector2 CoordToViewportPoint(Coord coord) const override;
    Vector3 CoordToWorldPos(Coord coord) const override;
    Vector2 ScreenPosToBoardPos(Vector2 screenPos) const;
    Coord ScreenPosToCoord(Vector2 screenPos) const override;

private:
    void CreateVisualPiece(Piece& piece);
    void HandlePieceDestroyed(Piece& piece);
    void DetectTaps();
    void DetectInput();

    GameBoard* gameBoard_ = nullptr;
    ILevelAttempt* levelAttempt_ = nullptr;
    IGameBoardSoundPlayer* soundPlayer_ = nullptr;
    IHapticFeedback* hapticFeedback_ = nullptr;
    IVisualPositionOffsetSystem* offsetSystem_ = nullptr;
    Ref<Camera> camera_;
    float depthPerRow_ = 0.1f;
    std::map<int, Ref<VisualPiece>> visualPieces_;  // by Piece::Number()
    bool wasPressed_ = false,                       // since the last frame
        isPressed_ = false;                         // until the pointer is released
    SwapDetector detector_{*this};
    SwapAnimation swap_{*this};
    std::vector<Connection> connections_;
};
