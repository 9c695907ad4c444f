// A scene as it is in an archive: as text, which is parsed when it's first needed.
#pragma once
#include <expected>
#include <memory>
#include <string>

struct CutsceneData;

class CutsceneAsset {
public:
    // The document, which all runs of the scene share, or what is wrong with the text.
    using DataOrError = std::expected<std::shared_ptr<const CutsceneData>, std::string>;

    explicit CutsceneAsset(std::string name, std::string json = {})
        : name_(std::move(name)), json_(std::move(json)) {}

    // An empty string is an empty scene. If the text can't be parsed, the next call tries again.
    DataOrError Data();
    DataOrError SetFromJson(std::string json);
    DataOrError ForceReload();
    void Commit(std::shared_ptr<const CutsceneData> changed);  // also updates the text

    const std::string& Name() const { return name_; }
    const std::string& Json() const { return json_; }

private:
    std::string name_, json_;
    std::shared_ptr<const CutsceneData> data_;
};
