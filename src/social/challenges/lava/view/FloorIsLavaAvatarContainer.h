// Shows a list of faces: copies of one that is never seen itself, as many as there are slots.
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
    const std::vector<Ref<Node>>& UserImages() const { return userImages_; }  // those shown now
    int NumberOfImagesSlotsAvailable() const { return slots_; }

private:
    Node& GetSlot(std::size_t index);
    void FillSlots() const;
    void StandInRows() const;

    Ref<Node> face_;
    int slots_ = 12;
    int rowLength_ = 0;  // 0: somebody else places them
    Vector2 spacing_{120, 120};
    bool isPlayerFirst_ = true;
    std::vector<Ref<Node>> all_, userImages_;
    std::vector<FloorIsLavaAvatar> avatars_;       // of those
    IUserImagesUpdater* imagesUpdater_ = nullptr;  // since it was created
};
