// A cloth that hangs from its upper edge. Each point of its grid is a body: it swings below the one
// above it and pulls at those beside it. All of them live in the coordinates of its own node.
#pragma once
#include "SafeNumber.h"
#include "Tiled9BoxMesh.h"
#include "board/model/Coord.h"
#include "engine/physics/shown_world.h"

#include <optional>

class CurtainMesh : public Tiled9BoxMesh {
public:
    void Members(MemberList& m) override;
    void OnFixedStep() override;
    void OnUpdate() override;
    void OnEndOfFrame() override;

    // Pushes it away from a point of its own coordinates: not at all there, and with all power at
    // the radius. Who leaves out an axis pushes along the other one alone.
    void AddExplosion(Vector2 origin, float radius, float power, bool xAxis, bool yAxis);
    void ScaleCurtain(float scale);  // 0 when it's all drawn up

    struct Bone {
        Coord key;  // its place on the grid
        physics::Body body;
        Vector2 before, place;  // at the last step, and as drawn
    };
    const std::vector<Bone>& Bones() const { return bones_; }

protected:
    int Tesselation() const override { return 2; }
    void PostMeshBuild() override;

private:
    // A bone at the edge that may leave its place only so far.
    struct ClampedTransform {
        std::size_t bone;
        Vector2 least, most;
    };

    Coord GetBoneLookup(Vector2 vertex) const;
    Bone* FindBone(Coord key);
    std::size_t AddBone(Vector2 place);
    void CreatePhysics();
    void HangUp(Bone& bone);
    void HoldEdge(std::size_t index);

    bool kinematicEdges_ = true;  // its sides hang still
    bool clampEdges_ = true;
    SafeNumber clampTolerance_ = 0.25f;
    SafeNumber boneMass_{2, SafeNumber::AboveZero}, boneGravityScale_ = 1, boneDrag_ = 1;
    SafeNumber sidewaysSpringFrequency_{1, SafeNumber::AboveZero}, sidewaysSpringDamping_ = 0.1f;
    SafeNumber downwardsHingeAngleLimit_ = 45;  // degrees
    bool useRigidBodies_ = true;

    // For whoever tries out other values.
    bool debugExplosion_ = false;
    SafeNumber debugExplosionPower_ = 1000, debugExplosionRadius_{2, SafeNumber::AboveZero};
    Vector2 debugLocationPosition_{0, -1};

    std::optional<physics::ShownWorld> world_;
    std::vector<Bone> bones_;
    std::vector<std::array<std::size_t, 4>> skin_;  // the bones of each quad's corners
    std::vector<ClampedTransform> clampedTransforms_;
};
