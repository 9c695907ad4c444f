// A person, a chair or anything else from shape files. The visible parts of all its files are
// joined into one mesh for each kind of surface: plain, patterned or with a picture.
//
//   Model: { shapes: ["rooms/chair"], colours: { wood: "honey", cloth: "lagoon" } }
//
// Parts that can be switched on and off are on nodes below it:
//
//   children: { Curls: { active: false, ModelPart: { shapes: "people/hair-curls" } } }
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "engine/node/component.h"
#include "engine/node/node.h"
#include "mesh_file.h"

#include <map>

// Colours by their names in shape files: "cloth", and "cloth2" for its pattern. Names that aren't
// set anywhere keep the shape file's own colours.
using ColourTable = std::map<std::string, Colour>;
// Pictures of the painted face by feature: "iris", "lash", "brow", "mouth", … The defaults are
// "faces/iris" and so on; an empty name hides the feature.
using FaceTable = std::map<std::string, std::string>;

// Adds a shape file to the model above it, for as long as this component is enabled.
class ModelPart : public Component, public IDrawsWithMaterial {
public:
    std::string shapes;
    ColourTable colours;  // only for this file
    FaceTable face;       // for the whole model
    // Its values win over colours of the same name in this part's table and in the model's. Its
    // "picture" is for cloth, or for make-up if the file has a face.
    SharedMaterial material;

    void Members(MemberList& m) override;
    SharedMaterial& UsedMaterial() override { return material; }
    Colour ColourOf(const std::string& name) const;  // as shown, wherever it is set

    // The file's blend shapes; weights are from 0 to 100.
    int BlendShapes() const;
    void SetBlendWeight(int shape, float weight);

private:
    friend class ModelShape;
    std::vector<float> blendWeights_;
};

// A bone: a node below the model that bends the mesh around it.
struct ModelBone {
    std::string name;  // in the shape file
    int parent = -1;
    Vector3 origin;        // in the shape file, from the model's origin
    Vector3 restPosition;  // position relative to the parent
    Ref<Node> node;
    // Rotation at rest, which is that of its node in the template: relative to the parent, and to
    // the model.
    Quaternion rotation{}, rotationInModel{};
};

class Model : public Component, public IVisible, public IDrawsWithMaterial {
public:
    // A value in its material: how fast a person is being turned, in degrees a second. Long hair
    // then flies.
    static constexpr const char* turningSpeed = "_SpinnerVelocity";

    std::vector<std::string> shapes;  // always shown
    ColourTable colours;
    FaceTable face;
    float heavyLids = 0;      // how much of the open eyes they cover, from 0 to 1
    SharedMaterial material;  // like that of a part, for all parts without values of their own
    bool polished = false;    // sharp highlights, for small things seen close up

    Model();
    ~Model() override;
    void Members(MemberList& m) override;
    void OnCreated() override;
    void Draw(DrawList& list) override;
    SharedMaterial& UsedMaterial() override { return material; }
    Colour ColourOf(const std::string& name) const;

    // Filled when the model is created. The node of "head" is called "code_Head_M", with the
    // template's "bones" as a prefix.
    const std::vector<ModelBone>& Bones() const { return bones_; }
    Node* FindBone(std::string_view name) const;  // by its name in the shape file
    // An optional node of the template between the model and its bones. No clip moves it.
    const Node* Rig() const { return rig_.Get(); }

    void SetMouth(std::string_view picture) { mouth_ = picture; }  // empty: the one in the table
    const std::string& Mouth() const { return mouth_; }

    float ArmAngle() const;  // degrees by which its clothes hold hanging arms away from the body
    int TriangleCount() const;
    struct Box {
        Vector3 low, high;
    };
    Box Bounds() const;  // of the visible parts at rest, in the model's coordinates
    std::vector<std::string> VisibleParts() const;  // "people/hair-bun/ribbon"

private:
    friend class ModelPart;
    friend class ModelShape;
    void AddBones(const MeshFile& skeleton);

    Ref<Node> rig_;
    std::string boneNames_;                       // prefix of their nodes' names
    std::map<std::string, Vector3> boneOffsets_;  // offsets that make bones longer or shorter
    std::vector<ModelBone> bones_;
    std::string mouth_;
    std::unique_ptr<class ModelShape> shape_;
};
