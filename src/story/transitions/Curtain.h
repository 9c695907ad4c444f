// Cloth that covers its element bit by bit, whatever size the screen has. A clip moves "part".
#pragma once
#include "engine/canvas/graphic.h"
#include "foundation/records/members.h"

#include <vector>

struct Picture;

class Curtain : public Graphic {
public:
    void Members(MemberList& m) override;

    float part = 1;  // up to 1 it covers more and more, then less and less, until 2

protected:
    float Arrived() const;  // from 0 to 1
    float Left() const;
    // Of one of many that begin one after another: the last of them is "late" by 1.
    float Delayed(float progress, float late) const;

    float spread_ = 0;  // how much longer the last one waits than it moves
};

NAMED_ENUM(CurtainWay, Up, Right, Down, Left)
NAMED_ENUM(CurtainOrder, Together, OneByOne, MiddleFirst)

// Strips that are drawn across. All pictures are for the way up.
class StripCurtain : public Curtain {
public:
    void Members(MemberList& m) override;

protected:
    void DrawPlain(DrawList& list) override;

private:
    struct Strip;
    float Lateness(int number, int count) const;
    void DrawStrip(DrawList& list, const Strip& strip) const;
    void DrawLeader(DrawList& list, const Strip& middle) const;
    void DrawCloth(DrawList& list, const Strip& strip, float from, float to) const;
    void DrawEdge(DrawList& list, const std::vector<const Picture*>& pictures, const Strip& strip,
                  float place) const;

    CurtainWay way_ = CurtainWay::Up;
    CurtainOrder order_ = CurtainOrder::Together;
    float width_ = 0;                                   // of a strip, about; 0: there is one
    std::vector<const Picture*> cloth_, front_, back_;  // the strips take them in turn
    const Picture* leader_ = nullptr;                   // before the middle one
    bool pulled_ = false;                               // the cloth moves with its front
};

// Pieces that grow until nothing is seen between them.
class PieceCurtain : public Curtain {
public:
    void Members(MemberList& m) override;

protected:
    void DrawPlain(DrawList& list) override;

private:
    std::vector<const Picture*> pieces_;
    Vector2 step_{200, 200};                // from one to the next
    bool staggered_ = false;                // every second row lies between the others
    Vector2 from_{0.5f, 0.5f};              // where it begins, from the lower left corner
    float size_ = 1, turn_ = 0, spin_ = 0;  // at the end; degrees
};

// Two wings that swing shut from the sides, towards the player.
class ShutterCurtain : public Curtain {
public:
    void Members(MemberList& m) override;

protected:
    void DrawPlain(DrawList& list) override;

private:
    void DrawWing(DrawList& list, const Rect& area, float side, float open) const;
    const Picture *slat_ = nullptr, *rail_ = nullptr;  // of the left wing, across all of it
};

// Keeps its node so many screens away from its place, for curtains that are written as templates.
class ScreensAway : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

private:
    float right_ = 0, up_ = 0;
};
