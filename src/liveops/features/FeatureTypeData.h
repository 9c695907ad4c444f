// What the player's document holds of one type of live features.
#pragma once
#include "FeatureCustomData.h"
#include "FeatureData.h"

#include <vector>

struct IFeatureTypeHandler;

struct FeatureInstanceActivationData {
    FeatureData ActivatedFeatureData;
    std::int64_t ActivationServerTimeStamp = 0;  // when the player's part began

    void Members(MemberList& m) {
        m("afd", ActivatedFeatureData);
        m("ast", ActivationServerTimeStamp);
    }
};

// A run in which the player takes part.
struct ActivatedFeatureInstanceData {
    StoredFeatureData customData;
    FeatureInstanceActivationData activation;

    const std::string& Id() const { return activation.ActivatedFeatureData.Id; }
    FeatureData& GetFeatureData() { return activation.ActivatedFeatureData; }
    const FeatureData& GetFeatureData() const { return activation.ActivatedFeatureData; }

    // To be changed in place; then IFeatureManager::Save(). Null if it's of another class.
    template <class T> std::shared_ptr<T> GetCustomInstanceData() const {
        return std::dynamic_pointer_cast<T>(customData.Live());
    }

    void Members(MemberList& m) {
        m("ficd", customData.written);
        m("cdt", customData.className);
        m("fiad", activation);
    }
    void BeforeMembersWritten() { customData.Write(); }
};

// A merge with another device brings new ones: ask the manager each time. Who holds one longer does
// no harm, but its changes don't count any more.
using ActivatedFeature = std::shared_ptr<ActivatedFeatureInstanceData>;

struct FeatureTypeData {
    void Open(const IFeatureTypeHandler& handler);  // all records in it; costs nothing later on

    StoredFeatureData customData;
    std::vector<ActivatedFeature> ActivatedFeatureInstanceDatas;

    void Members(MemberList& m);
    void BeforeMembersWritten() { customData.Write(); }
    void OnMembersRead() { std::erase(ActivatedFeatureInstanceDatas, nullptr); }
};
