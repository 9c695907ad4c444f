#pragma once
#include "IProfileViews.h"
#include "ProfileEditViewController.h"

class ProfileViews : public IProfileViews {
public:
    explicit ProfileViews(const ProfileViewServices& services) : services_(services) {}
    Routine ShowEditView(EnumeratorResult<bool> wasSaved) override;

private:
    const ProfileViewServices& services_;
};

class ProfileCreationTutorialRunner : public IProfileCreationTutorialRunner {
public:
    explicit ProfileCreationTutorialRunner(const ProfileViewServices& services)
        : services_(services) {}
    Routine Run() override;

private:
    const ProfileViewServices& services_;
};
