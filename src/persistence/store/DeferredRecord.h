// A record in a signed slot, for values that change often. It isn't stored with each change, but
// together with the other preferences, at the latest when the frame ends.
#pragma once
#include "KorvanePlayerPrefs.h"
#include "LocalStorageJSONObject.h"

template <class T> class DeferredRecord {
public:
    DeferredRecord(std::string_view domainNamespace, std::string_view key)
        : slot_(domainNamespace, key) {}

    const T& Get() const { return record_; }
    T& Change() {
        changed_ = true;
        return record_;
    }

private:
    PlayerPrefsSignedString slot_;
    LocalStorageJSONObject<T> storage_{slot_};
    T record_ = storage_.Load();
    bool changed_ = false;
    Connection flushRequested_ = KorvanePlayerPrefs::FlushRequested.Connect([this] {
        if (std::exchange(changed_, false)) storage_.Save(record_);
    });
};
