// Something with a shape: a person, a chair. What is visible of one or several shape files becomes
// one plain and one patterned mesh.
//
//   Model: { shapes: ["rooms/chair"], colours: { wood: "honey", cloth: "lagoon" } }
//
// Parts that come and go stand on nodes below it:
//
//   children: { Curls: { active: false, ModelPart: { shapes: "people/hair-curls" } } }
#pragma once
#include "engine/draw/material.h"
#include "engine/draw/visible.h"
#include "engine/node/component.h"
#include "engine/node/node.h"
#include "mesh_file.h"

#include <map>

// By the names that shape files give them. What isn't in here is a colour of the game's palette.
using ColourTable = std::map<std::string, Colour>;

// Another shape file that the model above it wears while this is switched on.
class ModelPart : public Component, public IDrawsWithMaterial {
public:
    std::string shapes;
    ColourTable colours;      // only of this file
    SharedMaterial material;  // its values of the same names come before both tables

    void Members(MemberList& m) override;
    SharedMaterial& UsedMaterial() override { return material; }

    // Changed sizes of the file, from 0 to 100.
    int BlendShapes() const;
    void SetBlendWeight(int shape, float weight);

private:
    friend class Model;
    std::vector<float> blendWeights_;
};

class Model : public Component, public IVisible {
public:
    std::vector<std::string> shapes;  // always worn
    ColourTable colours;

    Model();
    ~Model() override;
    void Members(MemberList& m) override;
    void OnCreated() override;
    void Draw(DrawList& list) override;

    // Bones are nodes below this one; moving them bends the model. They are there once the model is
    // created, and are called "BEGINNINGcode_Head_M" for the bone "code_Head_M" of the shape file.
    Node* FindBone(std::string_view name) const;
    const std::vector<Node*>& Bones() const;  // as the skeleton has them
    const std::vector<MeshBone>& Skeleton() const;
    float Arms() const;  // degrees by which its clothes keep hanging arms off

    void SetMouth(std::string_view picture);  // of the painted face; empty is the usual one

    int Triangles() const;
    std::vector<std::string> VisibleParts() const;  // "people/hair-bun/ribbon"

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
