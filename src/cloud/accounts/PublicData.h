// The part of the player's state that other players may see. If you add to it, made-up players need
// it, too: see ProfileOfPerson in service/KnownPlayers.cpp.
#pragma once
#include "foundation/records/json.h"
#include "level/next/MainProgressionModel.h"

struct IUserSettings;
struct Profile;

struct IPublicDataCreator {
    virtual ~IPublicDataCreator() = default;
    virtual Json Create() const = 0;  // {"userProgression": {"progress": 57}}
};

struct IPublicDataProvider {
    virtual ~IPublicDataProvider() = default;
    virtual void RegisterDataCreator(const IPublicDataCreator& creator) = 0;  // the last one wins
    virtual void RecreateData() = 0;
    virtual const Json& GetCachedData() const = 0;
};

class PublicDataProvider : public IPublicDataProvider {
public:
    void RegisterDataCreator(const IPublicDataCreator& creator) override { creator_ = &creator; }
    void RecreateData() override { data_ = creator_ ? creator_->Create() : Json::Table({}); }
    const Json& GetCachedData() const override { return data_; }

private:
    const IPublicDataCreator* creator_ = nullptr;
    Json data_ = Json::Table({});
};

class PublicDataCreator : public IPublicDataCreator {
public:
    PublicDataCreator(IPublicDataProvider& publicDataProvider, IUserSettings& userSettings)
        : userSettings_(userSettings) {
        publicDataProvider.RegisterDataCreator(*this);
    }
    Json Create() const override;

private:
    IUserSettings& userSettings_;
};

struct IProfileProgressProvider {
    virtual ~IProfileProgressProvider() = default;
    virtual int GetProgress(const Profile& profile) const = 0;  // 0 if the profile has none
};

struct ProfileProgressProvider : IProfileProgressProvider {
    int GetProgress(const Profile& profile) const override;
};
