// For the tool that collects texts: where source texts come from, and what translators are told
// about them.
#pragma once
#include <map>
#include <string>
#include <vector>

struct SourceInfo {
    std::string Text, Context, SortingValue;
    std::vector<std::string> Sources;  // where the text was found
    std::map<std::string, std::string> Tags;
};

class SourceInfoStore {
public:
    static std::string GenerateKey(const SourceInfo& info);

    // Adds the text, or only its new sources and tags if it's already known. Returns its key.
    std::string AddSourceInfo(const SourceInfo& info);
    const SourceInfo& GetSourceInfo(const std::string& key) const { return infos_.at(key); }
    bool HasSourceInfo(const std::string& key) const { return infos_.contains(key); }
    void RemoveEntry(const std::string& key) { infos_.erase(key); }
    std::vector<std::string> GetAllKeys() const;

    auto begin() const { return infos_.begin(); }
    auto end() const { return infos_.end(); }

private:
    std::map<std::string, SourceInfo> infos_;
};

struct ManualInfo {
    std::string Description;
};

using ManualInfoStore = std::map<std::string, ManualInfo>;  // by key
