// A record as JSON in a slot for texts. Nothing is cached: each Load gives a fresh object.
#pragma once
#include "ILocalStorage.h"
#include "foundation/records/members.h"

template <class T> class LocalStorageJSONObject : public ILocalStorageObject<T> {
public:
    explicit LocalStorageJSONObject(ILocalStorageString& slot) : slot_(slot) {}

    void Save(const T& data) override { SaveRecord(slot_, memberType<T>, &data); }
    T Load() const override {
        T data;
        return LoadRecord(slot_, memberType<T>, &data) ? std::move(data) : T();
    }
    bool Exists() const override { return slot_.Exists(); }
    void Delete() override { slot_.Delete(); }

private:
    ILocalStorageString& slot_;
};

void SaveRecord(ILocalStorageString& slot, const MemberType& type, const void* record);
// False if there is no text, or if it can't be read, which is logged.
bool LoadRecord(const ILocalStorageString& slot, const MemberType& type, void* record);
