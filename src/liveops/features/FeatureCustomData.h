// The stored records of a feature: one for each run that the player takes part in, and one for the
// type, which is kept from run to run.
//
//   struct SampleState : FeatureInstanceCustomData {
//       int points = 0;
//       void Members(MemberList& m) override {
//           FeatureInstanceCustomData::Members(m);
//           m("points", points);
//       }
//   };
//
// The class is stored by its name. If you rename it, players lose what they have.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/records/json.h"
#include "foundation/records/members.h"

#include <memory>

struct FeatureCustomData {
    virtual ~FeatureCustomData() = default;
    virtual void Members(MemberList& m) { m("sv", SerializedVersion); }
    int SerializedVersion = 1;
};
struct FeatureInstanceCustomData : FeatureCustomData {};
struct FeatureTypeCustomData : FeatureCustomData {};

// Describes the class of a record to code that doesn't know it.
struct FeatureDataClass {
    std::string_view name;
    std::shared_ptr<FeatureCustomData> (*make)();

    template <class T> static FeatureDataClass Of() {
        return {TypeId::Of<T>().FullName(),
                []() -> std::shared_ptr<FeatureCustomData> { return std::make_shared<T>(); }};
    }
};

// A live feature's record in the player's document. It stays as it was stored until the feature's
// handler opens it, so it survives in a version of the game that lacks the feature.
class StoredFeatureData {
public:
    StoredFeatureData() = default;
    StoredFeatureData(std::shared_ptr<FeatureCustomData> data, const FeatureDataClass& dataClass)
        : className(dataClass.name), data_(std::move(data)) {}
    StoredFeatureData(StoredFeatureData&&) = default;  // copies would share the live record
    StoredFeatureData& operator=(StoredFeatureData&&) = default;

    void Open(const FeatureDataClass& dataClass);
    const std::shared_ptr<FeatureCustomData>& Data() const { return data_; }  // null until opened
    void Write();  // call this before storing it

    Json storedValues = Json::Table({});
    std::string className;

private:
    std::shared_ptr<FeatureCustomData> data_;
};
