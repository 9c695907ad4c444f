/*
 * Hangs a carried thing on a person and keeps its nodes on the matching bones at the end of each
 * frame. SetParent pairs nodes with bones and decides what moves them: the person's
 * EndOfFrameSteps, or else the component's own OnEndOfFrame. Both lead to Follow, which calls
 * FollowBones and, shortly after TakeFrom, blends from the place where the other person held the
 * thing. TakeFrom has to come after SetParent, which finds the model and ends any earlier glide.
 */
#include "CharacterAttachment.h"

#include "CharacterSearchUtils.h"
#include "CharacterVisualizer.h"
#include "EndOfFrameSteps.h"
#include "engine/models/model.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
constexpr float handoverTime = 0.4f;
constexpr float reach = 0.7f;  // metres; people who are further apart don't hand things over
}  // namespace

void CharacterAttachment::Members(MemberList& m) { m("tag", tag_); }

void CharacterAttachment::SetParent(Node* parent) {
    Node* const old = parent_.Get();
    // Nothing to do for the same person, or for null if there was no person before. If the old
    // person was destroyed, old is null as well, but the links and the connection must still be
    // cleared.
    if (parent == old && (parent || !parent_.GetEvenIfDestroyed())) return;
    if (old)
        if (auto* const visualizer = old->Find<CharacterVisualizer>())
            visualizer->RemoveAttachmentTag(tag_);
    if (parent)
        if (auto* const visualizer = parent->Find<CharacterVisualizer>())
            visualizer->AddAttachmentTag(tag_);
    // Must come before BuildLinks, because it shows and hides parts, and hidden parts get no
    // links.
    if (parent)
        if (const auto* const sheet = parent->Find<CharacterCustomizationConfiguration>())
            UpdateGender(sheet->gender);
    BuildLinks(parent);  // only visible nodes follow the person
    thing_ = Owner().FindBelow<Model>();
    glideTime_ = 0;

    parent_ = parent;
    // Without a person, the thing moves out of the old one's node, so it isn't destroyed along
    // with it.
    Owner().SetParent(parent ? *parent : NodeTree::Current().PersistentScene());
    Owner().scale = {1, 1, 1};
    Owner().position = {};
    Owner().rotation = {};

    auto* const steps = parent ? parent->Find<EndOfFrameSteps>() : nullptr;
    // Exactly one of the two ways may be used. Otherwise Follow would run twice in a frame and use
    // up the glide time twice as fast.
    isMovedByPerson_ = steps;
    carrying_ = {};
    if (steps)
        carrying_ = steps->EventOf(EndOfFrameSteps::Carrying).Connect([this] {
            if (Running()) Follow();
        });
}

void CharacterAttachment::OnRemove() {
    // Leaves parent_ as it is, because TakeFrom only accepts a thing that still has its person.
    if (!parent_) return;
    if (auto* const visualizer = parent_->Find<CharacterVisualizer>())
        visualizer->RemoveAttachmentTag(tag_);
}

void CharacterAttachment::OnEndOfFrame() {
    if (!isMovedByPerson_) Follow();
}

void CharacterAttachment::FollowBones() {
    if (!parent_) return;
    // BuildLinks lists parents before their children, so moving a parent doesn't disturb a child
    // that is already in place. If a node has links to several active bones, the last one decides.
    for (const Link& link : links_) {
        if (!link.local || !link.bone || !link.bone->Active()) continue;
        link.local->SetWorldPosition(link.bone->WorldPosition());
        link.local->SetWorldRotation(link.bone->WorldRotation());
        link.local->scale = link.bone->scale;
    }
}

// Includes parts that an earlier call has hidden, because the next person may need them.
void CharacterAttachment::UpdateGender(CharacterGender gender) {
    for (auto* const part : Owner().FindAllBelow<CharacterAttachmentGenderVisibility>(Search::All))
        part->Apply(gender);
}

// ---------------------------------------------------------------- changing hands
void CharacterAttachment::TakeFrom(const CharacterAttachment& other) {
    if (!thing_ || !other.parent_ || !other.thing_.GetEvenIfDestroyed()) return;
    if (thing_->shapes != other.thing_->shapes) return;
    // Stored in world space, because the two things hang on different people.
    oldPosition_ = other.thing_->Owner().WorldPosition();
    oldRotation_ = other.thing_->Owner().WorldRotation();
    glideTime_ = handoverTime;
}

void CharacterAttachment::Follow() {
    if (glideTime_ <= 0) return FollowBones();
    Node& top = Owner();
    // Undoes the shift of the last frame. After FollowBones, the model is then where the new
    // person holds it, which is the target of the glide.
    top.position = {};
    top.rotation = {};
    FollowBones();
    const Vector3 position = thing_->Owner().WorldPosition();
    const Quaternion rotation = thing_->Owner().WorldRotation();
    glideTime_ -= frameClock.step;
    // Measured again in each frame, so the glide also ends if the people move apart: 0.5 metres is
    // near enough, 0.9 isn't.
    if (Length(oldPosition_ - position) > reach) glideTime_ = 0;
    // The node is already reset, so the thing simply stays on the bones.
    if (glideTime_ <= 0) return;
    // Falls smoothly from 1 to 0. With 0.3 seconds left, part is 0.75 and share about 0.84; with
    // 0.1 left, they are 0.25 and about 0.16.
    const float part = glideTime_ / handoverTime, share = part * part * (3 - 2 * part);
    const Quaternion turn = Slerp(rotation, oldRotation_, share) * rotation.Inverse();
    // The top node is moved, but the model must land on the blended place. So the way from the
    // model to the top node is turned too, and added to the model's new position.
    const Vector3 offset = turn(top.WorldPosition() - position);
    top.SetWorldRotation(turn * top.WorldRotation());
    top.SetWorldPosition(LerpNoClamp(position, oldPosition_, share) + offset);
}

// ---------------------------------------------------------------- links
// Ignores other things that the person carries, because they aren't bones.
void CharacterAttachment::BuildLinks(Node* wantedParent) {
    links_.clear();
    if (!wantedParent) return;
    // The names are views into the nodes, so these lists are only for use within this call.
    NamedTransforms own, bones;
    FillNamedTransforms(Owner(), Search::Active, own);
    FillNamedTransforms(*wantedParent, Search::All, bones);
    for (const auto& [name, node] : own) FillMatchingTransforms(name, *node, bones, links_);
}

// If nodes share a name, the first one wins.
void CharacterAttachment::FillNamedTransforms(Node& top, Search search,
                                              NamedTransforms& namedTransforms) {
    // Leaves out everything below an inactive node too, so an attachment whose own node is
    // inactive gets no links.
    if (search == Search::Active && !top.ActiveSelf()) return;
    if (!std::ranges::count(namedTransforms, top.name, &NamedTransforms::value_type::first))
        namedTransforms.emplace_back(top.name, &top);
    for (Node* const child : top.Children())
        if (!child->Find<CharacterAttachment>())
            FillNamedTransforms(*child, search, namedTransforms);
}

void CharacterAttachment::FillMatchingTransforms(std::string_view sourceName, Node& sourceTransform,
                                                 const NamedTransforms& namedTargetTransforms,
                                                 std::vector<Link>& matchingTransforms) {
    for (const auto& [name, node] : namedTargetTransforms)
        if (CharacterStringHelper::EndsWithCaseIgnored(name, sourceName))
            matchingTransforms.push_back({sourceTransform, *node});
}
