// Shows a list of faces, at most as many as there are slots. All of them are copies of a hidden
// template.
#pragma once
#include "cloud/profiles/IUserImagesUpdater.h"
#include "engine/node/node.h"
#include "foundation/values/vector.h"
#include "social/challenges/lava/FloorIsLavaAvatars.h"

#include <limits>

class FloorIsLavaAvatarContainer : public Component, public IUserImagesUpdaterDependant {
public:
    static constexpr int noLimit = std::numeric_limits<int>::max();

    void Members(MemberList& m) override;
    void Inject(IUserImagesUpdater& imagesUpdater) override;

    void UpdateAvatars(const std::vector<FloorIsLavaAvatar>& avatars, int max = noLimit);
    const std::vector<Ref<Node>>& UserImages() const { return userImages_; }  // the ones shown now
    int NumberOfImagesSlotsAvailable() const { return capacity_; }

private:
    Node& GetSlot(std::size_t index);
    void UpdateUserImages() const;
    void ArrangeInRows() const;

    Ref<Node> faceTemplate_;
    int capacity_ = 12;
    int rowLength_ = 0;  // 0: the owner places the faces
    Vector2 spacing_{120, 120};
    bool isPlayerFirst_ = true;
    std::vector<Ref<Node>> faces_, userImages_;
    std::vector<FloorIsLavaAvatar> avatars_;       // in the order of userImages_
    IUserImagesUpdater* imagesUpdater_ = nullptr;  // null until Inject is called
};
