// A member that names a file with a component that many others share, such as an atlas or a font.
// The component is on the file's top node, which is never shown.
#pragma once
#include "engine/node/find_original.h"
#include "engine/node/template_path.h"

template <class T> class UIAsset {
public:
    UIAsset() = default;
    UIAsset(T* asset) : found_(asset) {}

    const TemplatePath& Path() const { return path_; }
    T* Get() const {
        if (found_ || !path_ || isMissing_) return found_.Get();
        const Node* const node = FindOriginal(path_);
        found_ = node ? node->Find<T>() : nullptr;
        isMissing_ = !found_;
        return found_.Get();
    }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return Get(); }
    // For content checks: true if a file is named, but the component can't be found.
    bool IsBroken() const { return path_ && !Get(); }

private:
    template <class U>
    friend bool FromText(std::string_view text, UIAsset<U>& asset, MemberList& list);

    TemplatePath path_;
    mutable Ref<T> found_;
    mutable bool isMissing_ = false;
};

template <class T> std::string ToText(const UIAsset<T>& asset) { return asset.Path().Path(); }

template <class T> bool FromText(std::string_view text, UIAsset<T>& asset, MemberList& list) {
    asset = {};
    return FromText(text, asset.path_, list);
}

template <class T> void CopyMember(const UIAsset<T>& from, UIAsset<T>& to, MemberList&) {
    to = from;
}
