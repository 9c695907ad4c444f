// Makes the PersonRow on the same node show the player, and follow changes of name and face.
#pragma once
#include "cloud/profiles/PersonRow.h"

struct IProfileAccess;

struct IInjectOwnProfile {
    virtual ~IInjectOwnProfile() = default;
    virtual void Inject(IProfileAccess& profileAccess) = 0;
};

class OwnPerson : public Component, public IInjectOwnProfile {
public:
    void Inject(IProfileAccess& profileAccess) override { profileAccess_ = &profileAccess; }
    void OnUpdate() override;

private:
    const IProfileAccess* profileAccess_ = nullptr;  // null until the component is created
    std::string name_, avatar_;                      // as shown now
};
