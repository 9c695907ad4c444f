// A cloth that hangs from its upper edge. The points of its grid are bodies that hang from those
// above them and pull at those beside them. All positions are in coordinates of its own node.
#pragma once
#include "SafeNumber.h"
#include "Tiled9BoxMesh.h"
#include "board/model/Coord.h"
#include "engine/physics/decorative_world.h"

#include <optional>

class CurtainMesh : public Tiled9BoxMesh {
public:
    void Members(MemberList& m) override;
    void OnFixedStep() override;
    void OnUpdate() override;
    void OnEndOfFrame() override;

    // Pushes the cloth away from a point, which is in its own coordinates. The force grows from 0
    // at this point to its full power at the radius. It only acts along the chosen axes.
    void AddExplosion(Vector2 origin, float radius, float power, bool xAxis, bool yAxis);
    void ScaleCurtain(float scale);  // 0: pulled up completely

    struct Bone {
        Coord key;  // its position in the grid
        physics::Body body;
        Vector2 previousPosition,  // its position before the last step
            position;              // its position as drawn
    };
    const std::vector<Bone>& Bones() const { return bones_; }

protected:
    int Tesselation() const override { return 2; }
    void PostMeshBuild() override;

private:
    // A bone at the edge, and the limits that it must stay within.
    struct ClampedTransform {
        std::size_t bone;
        Vector2 minimum, maximum;
    };

    Coord GetBoneLookup(Vector2 vertex) const;
    Bone* FindBone(Coord key);
    std::size_t AddBone(Vector2 place);
    void CreatePhysics();
    void AttachBone(Bone& bone);
    void ConstrainEdge(std::size_t index);

    // If true, the left and right edges don't move, except for their lowest points.
    bool kinematicEdges_ = true;
    bool clampEdges_ = true;
    SafeNumber clampTolerance_ = 0.25f;
    SafeNumber boneMass_{2, SafeNumber::AboveZero}, boneGravityScale_ = 1, boneDrag_ = 1;
    SafeNumber sidewaysSpringFrequency_{1, SafeNumber::AboveZero}, sidewaysSpringDamping_ = 0.1f;
    SafeNumber downwardsHingeAngleLimit_ = 45;  // degrees
    bool useRigidBodies_ = true;

    // For trying out other values.
    bool debugExplosion_ = false;
    SafeNumber debugExplosionPower_ = 1000, debugExplosionRadius_{2, SafeNumber::AboveZero};
    Vector2 debugLocationPosition_{0, -1};

    std::optional<physics::DecorativeWorld> world_;
    std::vector<Bone> bones_;
    std::vector<std::array<std::size_t, 4>> skin_;  // the bones of each quad's corners
    std::vector<ClampedTransform> clampedTransforms_;
};
