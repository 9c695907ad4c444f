// Simulates a chain that hangs from a fixed point, usually with something heavy at its end.
// VisualChain draws it. Unless noted, positions are relative to the fixed point.
#pragma once
#include "SafeNumber.h"
#include "engine/node/component.h"
#include "engine/physics/decorative_world.h"
#include "foundation/records/members.h"

#include <optional>

// The shape of a link. Positions are relative to its middle, before scaling.
struct ChainLinkShape {
    Vector2 topAnchor, bottomAnchor;  // where it joins its neighbours
    SafeNumber mass{1, SafeNumber::AboveZero};

    void Members(MemberList& m) {
        m("topAnchor", topAnchor);
        m("bottomAnchor", bottomAnchor);
        m("mass", mass);
    }
};

class ChainLink {
public:
    ChainLink(physics::World& world, const ChainLinkShape& shape, float scale);

    // Hangs the link on another body. It can swing by 20 degrees each way.
    void AttachTop(Vector2 toLinkPos, physics::Body toLink);
    void EnableClamp(Vector2 centre, float radius);  // keeps it within this distance
    void EnforceClamp();
    void Break(Vector2 force);  // makes it fall, with everything that hangs on it
    void StorePose() { previousPose_ = {Position(), body_.Angle()}; }  // call this before each step

    physics::Body Body() const { return body_; }
    Vector2 Position() const { return body_.Position(); }
    Vector2 BottomAnchor() const { return body_.ToWorld(bottomAnchor_); }
    float Scale() const { return scale_; }
    // For drawing, interpolated between the last two steps.
    Vector2 DrawnPosition() const;
    float DrawnAngle() const;  // in degrees

private:
    struct Clamp {
        Vector2 origin;
        float radius;
    };
    struct Pose {
        Vector2 position;
        float angle = 0;
    };

    physics::World& world_;
    const Vector2 topAnchor_, bottomAnchor_;
    const float scale_;
    physics::Body body_;
    physics::Joint topJoint_;
    std::optional<Clamp> clamp_;
    Pose previousPose_;
};

class Chain : public Component {
public:
    void Members(MemberList& m) override;
    void BuildLinks(int numLinks);  // also adds the hanger, if there is one
    void OnFixedStep() override;
    void OnUpdate() override;

    const std::vector<std::unique_ptr<ChainLink>>& Links() const { return links_; }  // top first
    ChainLink* Hanger() const { return hanger_; }  // the last link, or null

private:
    ChainLink& AddLink(const ChainLinkShape& shape, float scale);

    std::vector<ChainLinkShape> linkShapes_;  // used in turn
    std::optional<ChainLinkShape> hangerShape_;
    SafeNumber linkScale_{2, SafeNumber::AboveZero}, hangerScale_{0.6f, SafeNumber::AboveZero};
    bool debugImpulse_ = false;  // for trying out other links
    Vector2 debugImpulsePower_{1000, 500};

    std::optional<physics::DecorativeWorld> world_;
    physics::Body top_;
    std::vector<std::unique_ptr<ChainLink>> links_;
    ChainLink* hanger_ = nullptr;
};
