// The records of one type of live feature in the player's document.
#pragma once
#include "FeatureCustomData.h"
#include "FeatureData.h"

#include <optional>
#include <vector>

struct IFeatureTypeHandler;

struct FeatureInstanceActivationData {
    FeatureData ActivatedFeatureData;
    std::int64_t ActivationServerTimeStamp = 0;  // when the player started
    // Used instead while the time above is in the future, because the clock was set back.
    std::optional<std::int64_t> TimeStampAfterSetBack = {};

    void Members(MemberList& m) {
        m("afd", ActivatedFeatureData);
        m("ast", ActivationServerTimeStamp);
        m("asb", TimeStampAfterSetBack);
    }
};

// A run in which the player takes part.
struct ActivatedFeatureInstanceData {
    StoredFeatureData customData;
    FeatureInstanceActivationData activation;

    const std::string& Id() const { return activation.ActivatedFeatureData.Id; }
    FeatureData& GetFeatureData() { return activation.ActivatedFeatureData; }
    const FeatureData& GetFeatureData() const { return activation.ActivatedFeatureData; }

    // Change the record in place, then call IFeatureManager::Save(). Null if it has another class.
    template <class T> std::shared_ptr<T> GetCustomInstanceData() const {
        return std::dynamic_pointer_cast<T>(customData.Data());
    }

    void Members(MemberList& m) {
        m("ficd", customData.storedValues);
        m("cdt", customData.className);
        m("fiad", activation);
    }
    void BeforeMembersWritten() { customData.Write(); }
};

// A merge with another device replaces these, so ask the manager for them each time. Keeping an old
// one does no harm, but changes to it are lost.
using ActivatedFeature = std::shared_ptr<ActivatedFeatureInstanceData>;

struct FeatureTypeData {
    void Open(const IFeatureTypeHandler& handler);  // opens the records that aren't open yet

    StoredFeatureData customData;
    std::vector<ActivatedFeature> ActivatedFeatureInstanceDatas;

    void Members(MemberList& m);
    void BeforeMembersWritten() { customData.Write(); }
    void OnMembersRead() { std::erase(ActivatedFeatureInstanceDatas, nullptr); }
};
