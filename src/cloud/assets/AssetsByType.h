// Lists the template for each class, so that no code has to name one:
//
//   { assetsInfo: [{ returnType: "ChatTab", path: "TeamChat/ChatTab", tag: "narrow" }] }
#pragma once
#include "engine/assets/asset_loader.h"

struct LoadAssetInfo {
    std::string returnType, path, tag;

    void Members(MemberList& m) {
        m("returnType", returnType);
        m("path", path);
        m("tag", tag);
    }
};

class AssetsByType {
public:
    void Members(MemberList& m) { m("assetsInfo", assetsInfo_); }

    // Returns the component on the original template, not on a copy. Takes the first entry for the
    // class, whatever its tag.
    template <class T> T& GetAsset() const {
        return TypeQuery::FindImplementationOfTypeOnPrefab<T>(
            GetTemplate(Find(NameOf(typeid(T)), nullptr)));
    }
    template <class T> T& CreateAssetInstance(Node& parent) const {
        return CreateAssetInstaceFromTag<T>("", parent);
    }
    template <class T> T& CreateAssetInstaceFromTag(const std::string& tag, Node& parent) const {
        return TypeQuery::FindImplementationOfTypeOnPrefab<T>(
            parent.Add(GetTemplate(Find(NameOf(typeid(T)), &tag)).Copy()));
    }

private:
    const std::string& Find(const std::string& type, const std::string* tag) const;
    static Node& GetTemplate(const std::string& path);

    std::vector<LoadAssetInfo> assetsInfo_;
};
