// Something with a shape: a person, a chair. What is visible of one or several shape files becomes
// one plain and one patterned mesh.
//
//   Model: { shapes: ["rooms/chair"], colours: { wood: "honey", cloth: "lagoon" } }
//
// Parts that come and go stand on nodes below it:
//
//   children: { Curls: { active: false, ModelPart: { shapes: "people/hair-curls" } } }
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "engine/node/component.h"
#include "engine/node/node.h"
#include "mesh_file.h"

#include <map>

// By the names that shape files give them: "cloth", and "cloth2" for its pattern. What isn't in
// here has the colour that the shape file names.
using ColourTable = std::map<std::string, Colour>;
// Pictures of the painted face by what they show: "iris", "lash", "brow", "mouth", … The usual ones
// are "faces/iris" and so on; an empty name leaves one out.
using FaceTable = std::map<std::string, std::string>;

// Another shape file that the model above it wears while this is switched on.
class ModelPart : public Component, public IDrawsWithMaterial {
public:
    std::string shapes;
    ColourTable colours;  // only of this file
    FaceTable face;       // of the whole model
    // Its values of the same names come before both tables of colours. Its "picture" is cloth, or
    // make-up where the file has a face.
    SharedMaterial material;

    void Members(MemberList& m) override;
    SharedMaterial& UsedMaterial() override { return material; }
    Colour ColourOf(const std::string& name) const;  // as it is shown, whoever says so

    // Changed sizes of the file, from 0 to 100.
    int BlendShapes() const;
    void SetBlendWeight(int shape, float weight);

private:
    friend class ModelShape;
    std::vector<float> blendWeights_;
};

// A node below the model; moving it bends what hangs on it.
struct ModelBone {
    std::string name;  // of the shape file
    int parent = -1;
    Vector3 origin;  // where shape files have it, from the model's
    Vector3 rest;    // its place on its parent
    Ref<Node> node;
    // How it rests on its parent, as its node in the template is turned; and in the model.
    Turn turn{}, turnInModel{};
};

class Model : public Component, public IVisible, public IDrawsWithMaterial {
public:
    // A value of its material: degrees a second with which somebody is turned. Long hair flies.
    static constexpr const char* turningSpeed = "_SpinnerVelocity";

    std::vector<std::string> shapes;  // always worn
    ColourTable colours;
    FaceTable face;
    SharedMaterial material;  // as that of a part, for all that have no own value
    bool polished = false;  // its glints have clear edges: for small things that are seen from near

    Model();
    ~Model() override;
    void Members(MemberList& m) override;
    void OnCreated() override;
    void Draw(DrawList& list) override;
    SharedMaterial& UsedMaterial() override { return material; }
    Colour ColourOf(const std::string& name) const;

    // There once the model is created. In the tree "head" is "code_Head_M", and begins with what
    // the template says in "bones".
    const std::vector<ModelBone>& Bones() const { return bones_; }
    Node* FindBone(std::string_view name) const;  // by its name in the shape file
    // Between the model and its bones, where the template has such a node: no clip moves it.
    const Node* Rig() const { return rig_.Get(); }

    void SetMouth(std::string_view picture) { mouth_ = picture; }  // empty: that of the table
    const std::string& Mouth() const { return mouth_; }

    float Arms() const;  // degrees by which its clothes keep hanging arms off
    int Triangles() const;
    struct Box {
        Vector3 low, high;
    };
    Box Bounds() const;  // of what is visible, in its own coordinates and unbent
    std::vector<std::string> VisibleParts() const;  // "people/hair-bun/ribbon"

private:
    friend class ModelPart;
    friend class ModelShape;
    void AddBones(const MeshFile& skeleton);

    Ref<Node> rig_;
    std::string boneNames_;                 // what they begin with
    std::map<std::string, Vector3> build_;  // how much longer or shorter somebody is
    std::vector<ModelBone> bones_;
    std::string mouth_;
    std::unique_ptr<class ModelShape> shape_;
};
