// A person in a list, with face and name. Lists copy "ui/Person" or a similar template, and call
// Show. Later they may show somebody else in the same row. See docs/people.md.
#pragma once
#include "IUserImagesUpdater.h"
#include "cloud/accounts/Profile.h"
#include "engine/node/component.h"

class Text;

class PersonRow : public Component, public IUserImagesUpdaterDependant {
public:
    void Members(MemberList& m) override;
    void Inject(IUserImagesUpdater& imagesUpdater) override;

    void Show(const std::string& name, const Avatar& avatar);

private:
    void ShowFace() const;

    Ref<IUserImageWidget> face_;
    Ref<Text> name_;
    IUserImagesUpdater* imagesUpdater_ = nullptr;  // null until the component is created
    UserImageUpdateParameters picture_;
};
