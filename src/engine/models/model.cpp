#include "model.h"

#include "model_shape.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- parts
void ModelPart::Members(MemberList& m) {
    m("shapes", shapes);
    m("colours", colours);
    m("face", face);
    m("material", material);
}

int ModelPart::BlendShapes() const {
    const SharedMeshFile file = FindMeshFile(shapes);
    return file ? int(file->blendShapes.size()) : 0;
}

void ModelPart::SetBlendWeight(int shape, float weight) {
    if (shape < 0 || shape >= BlendShapes()) return;
    blendWeights_.resize(std::size_t(BlendShapes()));
    blendWeights_[std::size_t(shape)] = weight;
}

Colour ModelPart::ColourOf(const std::string& name) const {
    const Model* const model = Owner().FindAbove<Model>(Search::All);
    const SharedMeshFile file = FindMeshFile(shapes);
    return model && file ? model->shape_->ColourIn(*file, this, name) : Colour();
}

// ---------------------------------------------------------------- models
Model::Model() : shape_(std::make_unique<ModelShape>(*this)) {}
Model::~Model() = default;

void Model::Members(MemberList& m) {
    m("shapes", shapes);
    m("colours", colours);
    m("face", face);
    m("heavyLids", heavyLids, "How much of the open eyes the lids cover, from 0 to 1");
    m("rig", rig_, "The child that gets the bones. No animation moves it, so it may be turned");
    m("bones", boneNames_);
    m("build", boneOffsets_);
    m("material", material);
    m("polished", polished, "Sharp highlights, for small things seen close up");
}

// The first file with bones provides the skeleton.
void Model::OnCreated() {
    std::vector<std::string> files = shapes;
    for (const ModelPart* const part : Owner().FindAllBelow<ModelPart>(Search::All))
        files.push_back(part->shapes);
    for (const std::string& name : files)
        if (const SharedMeshFile file = FindMeshFile(name); file && !file->bones.empty())
            return AddBones(*file);
}

// If the template already has a node with a bone's name, uses that node. If it is turned, that is
// its rest pose, and the mesh looks the same as without the turn.
void Model::AddBones(const MeshFile& skeleton) {
    Node& top = rig_ ? *rig_ : Owner();
    for (const MeshBone& bone : skeleton.bones) {
        const bool hasParent = bone.parent >= 0;
        Vector3 rest = bone.position;
        if (hasParent) rest = rest - skeleton.bones[std::size_t(bone.parent)].position;
        if (const auto longer = boneOffsets_.find(bone.name); longer != boneOffsets_.end())
            rest += longer->second;
        const Quaternion above =
            hasParent ? bones_[std::size_t(bone.parent)].rotationInModel : Quaternion();
        rest = above.Inverse()(rest);
        Node& parent = hasParent ? *bones_[std::size_t(bone.parent)].node : top;
        const std::string name = boneNames_ + bone.node;
        const std::vector<Node*> known = Owner().FindNodes(name);
        Node& node = known.empty() ? parent.AddChild(name) : *known[0];
        if (node.Parent() != &parent) node.SetParent(parent);
        node.layer = Owner().layer;
        node.position = rest;
        bones_.push_back({bone.name, bone.parent, bone.position, rest, node, node.rotation,
                          above * node.rotation});
    }
}

Node* Model::FindBone(std::string_view name) const {
    const auto found = std::ranges::find(bones_, name, &ModelBone::name);
    return found != bones_.end() ? found->node.Get() : nullptr;
}

void Model::Draw(DrawList& list) { shape_->Draw(list); }

Colour Model::ColourOf(const std::string& name) const {
    shape_->Update();
    return shape_->ColourOf(name, {});
}

float Model::ArmAngle() const {
    shape_->Update();
    return shape_->ArmAngle();
}

int Model::TriangleCount() const {
    shape_->Update();
    return shape_->TriangleCount();
}

Model::Box Model::Bounds() const {
    shape_->Update();
    return shape_->Bounds();
}

std::vector<std::string> Model::VisibleParts() const {
    shape_->Update();
    return shape_->VisibleParts();
}
