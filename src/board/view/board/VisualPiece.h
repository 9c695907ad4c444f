// What a piece of the board looks like. The rules never know of it: it follows their events and
// states. All that it shows beside its place is done by the visual components next to it.
#pragma once
#include "BetweenTicks.h"
#include "board/model/Coord.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

#include <optional>

class Piece;
class VisualBoard;
class VisualPiece;

class VisualComponent : public Component {
public:
    void VisualPieceCreated(::VisualPiece& piece);
    bool HasPiece() const { return visualPiece_; }  // none where only its looks are wanted
    ::VisualPiece& GetVisualPiece() const { return *visualPiece_; }
    VisualBoard& GetVisualBoard() const;
    Piece& GetPiece() const;

    virtual void OnInitialized() = 0;
    virtual void UpdateVisuals() {}  // with each tick of the board
    virtual void Exit() {}           // the piece has left

private:
    ::VisualPiece* visualPiece_ = nullptr;
};

// On a piece that vanishes in a way of its own: it also takes the node away.
struct IVisualPieceDestructionHandler {
    virtual ~IVisualPieceDestructionHandler() = default;
    virtual void DoDestroy() = 0;
};

class VisualPiece : public Component {
public:
    Event<> StartedFalling, Landed;

    void Created(Piece& piece, VisualBoard& visualBoard);
    void UpdateVisuals();
    void DrawBetweenTicks();  // where it is in this frame
    void Exit();

    // Said of a piece that has just been made. One that isn't falling then stays where it is.
    void ComeFromAbove();

    // It has been put onto another cell: it is seen there at once. Tells how far away it was.
    Vector2 JumpToCell();

    Piece& GetPiece() const { return *piece_; }
    VisualBoard& GetVisualBoard() const { return *visualBoard_; }

private:
    Vector3 PlaceByRules() const;
    float HeightAboveEntry();
    void BusyStateChanged();
    void SetupMovementAnimations();
    template <class Call> void EachComponent(Call call);

    Piece* piece_ = nullptr;
    VisualBoard* visualBoard_ = nullptr;
    bool isFalling_ = false, waitsAbove_ = false;
    std::optional<Coord> entry_;  // the first cell, while the piece still comes into it from above
    Vector3 before_, now_;        // at the last two ticks
    Connection busyChanged_, stopped_;
};

// Shows one kind of busy state, step by step with the frames.
template <class T> class VisualBusyState : public VisualComponent {
public:
    void OnInitialized() override;
    void UpdateVisuals() override { numbers_.Tick(); }
    void OnUpdate() override { fiber_.Step(); }

protected:
    virtual Routine VisualizeBusyState(std::shared_ptr<T> state) = 0;

    // A number or a place in the state, as it is in this frame.
    template <class Number> Number Now(Number& number) { return numbers_(number); }

private:
    Connection changed_;
    std::shared_ptr<T> state_;  // it has the numbers
    BetweenTicks numbers_;
    Fiber fiber_{FiberBucket::Manual};
};

// ---------------------------------------------------------------- movements that all pieces share
class VisualLandingHandler : public VisualComponent {
public:
    virtual bool OverridesDefaultAnimations() const = 0;
};

struct VisualMovementSettings : Component {
    void Members(MemberList& m) override;
    Curve mergePiecesCurve, spawnDropCurve, landingSquashCurve, landingBounceCurve;
    std::string defaultLandAnimator;  // class of a VisualLandingHandler, for pieces without one
};

// A piece that lands is squashed and bounces. What isn't given is a pivot of its own, below which
// everything moves that the piece shows.
class VisualLandingUsingTransform : public VisualLandingHandler {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void UpdateVisuals() override;
    void OnUpdate() override;
    bool OverridesDefaultAnimations() const override { return true; }

private:
    Routine Land();

    Ref<Node> squashPivot_, bouncePivot_;
    float squash_ = 0, bounce_ = 0;
    bool isAtRest_ = true;
    BetweenTicks numbers_;
    Connection landed_;
    Fiber fiber_{FiberBucket::Manual};
};
