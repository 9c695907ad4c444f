// The shown board of one level: it maps between cells and the screen.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"
#include "foundation/values/rect.h"

#include <memory>
#include <string_view>

class Camera;
class GameBoard;
class Node;
class Piece;
class VisualGoalPiece;
class VisualPiece;
struct ICollectGoalPanel;
struct ILevelAttempt;

struct FitAreaParameters {
    int minColumns = 0, minRows = 0, maxColumns = 0, maxRows = 0;
};

struct IVisualGameboardFacade {
    virtual ~IVisualGameboardFacade() = default;

    virtual Node* VisualBoard() = 0;
    virtual bool AreGoalsAnimating() const = 0;  // pieces fly into the goal panel
    // What the player should see to its end: the rules at work, flights, effects, counting panels.
    virtual bool IsAnythingPlaying() const = 0;

    virtual void Press() = 0;  // the pointer went down, and nothing lies in front

    // They close and open the board's input; its ticks go on.
    virtual void Pause() = 0;
    virtual void Unpause() = 0;

    virtual void SetBoardCamera(Camera& camera) = 0;
    // Brings what is played there, now and later, in coordinates of the node above the board.
    virtual void CentreView(Vector2 middle) = 0;
    virtual void InjectCollectGoalPanel(ICollectGoalPanel& panel) = 0;  // where pieces fly to
    virtual VisualPiece* CreateVisualPieceInstance(std::string_view pieceId) = 0;
    virtual VisualGoalPiece* CreateVisualGoalPiece(std::string_view iconId) = 0;
    virtual Vector3 GetVisualPieceWorldPosition(const Piece& piece) const = 0;
    virtual Vector2 VisualTileOffset() const = 0;
    virtual void InsertIntoArea(Node& parentArea, Vector2 areaSize,
                                const FitAreaParameters& parameters) = 0;

    Event<> OnPause, OnUnpause;
    Event<Piece&, VisualPiece&> VisualPieceCreated;
};

struct IGameBoardInputMapping {
    virtual ~IGameBoardInputMapping() = default;
    virtual Coord InputToCoord() const = 0;  // under the pointer
    virtual Vector2 CoordToScreenPoint(Coord coord) const = 0;
    virtual Vector2 CoordToViewportPoint(Coord coord) const = 0;
    virtual Vector3 CoordToWorldPos(Coord coord) const = 0;
    virtual Coord ScreenPosToCoord(Vector2 screenPos) const = 0;

    // Whether or not the board takes moves.
    Event<Coord> Tapped;    // let go over this cell, after a press that the board's view got
    Event<> PressedBeside;  // something else got the press
};

// Rules link no view, so whoever composes the program gives them this.
struct IVisualGameboardFacadeFactory {
    virtual ~IVisualGameboardFacadeFactory() = default;
    virtual std::unique_ptr<IVisualGameboardFacade> Create(GameBoard& gameBoard,
                                                           ILevelAttempt& levelAttempt) = 0;
};
