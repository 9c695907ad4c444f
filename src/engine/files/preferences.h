// Small values that the program keeps from one run to the next: strings, integers and
// floating-point numbers, each under a key. A save writes all of them, or nothing.
#pragma once
#include "foundation/records/json.h"

#include <expected>
#include <memory>

class Preferences {
public:
    // Reads the newest intact save. If there is none, there are no values. If a save can't be
    // opened or is from a newer version of the game, fails and leaves it as it is.
    static std::expected<Preferences, std::string> Open(std::string path);
    bool AreAllSavesDamaged() const;  // there were saves, but all are damaged

    // These return "otherwise" if the value is missing or has another type. Number also accepts
    // integers.
    std::string Text(std::string_view key, std::string_view otherwise = {}) const;
    int Whole(std::string_view key, int otherwise = 0) const;
    float Number(std::string_view key, float otherwise = 0) const;
    bool Has(std::string_view key) const { return values_.Find(key); }
    const Json& All() const { return values_; }  // a table

    void SetText(std::string_view key, std::string text) { Set(key, std::move(text)); }
    void SetWhole(std::string_view key, int whole) { Set(key, whole); }
    void SetNumber(std::string_view key, float number) { Set(key, number); }
    void Delete(std::string_view key);

    // Identifies the secret that signs the strings in here. Empty if there is none.
    const std::string& Secret() const { return secret_; }
    void SetSecret(std::string mark) { secret_ = std::move(mark); }

    bool Changed() const;                     // something isn't on the disk yet
    std::expected<void, std::string> Save();  // waits for the disk

    // Doesn't wait: a worker writes the current values. If another save is still being written,
    // this one waits for it, and replaces any that is already waiting.
    void StartSave();
    bool NeedsSave() const;  // something isn't on the disk, nor on its way there
    // The player has done something that must not be lost, so the next save always wins. Any other
    // save gives way to newer ones from another machine, if the folders are synchronised.
    void MarkPlayerAction() { hasPlayerAction_ = changed_ = true; }

    // Saves are numbered as they are started. A written save includes all earlier ones.
    struct Progress {
        // Numbers of the last save that ended, and of the last one that didn't fail.
        int finished = 0, lastWritten = 0;
        bool wasSuperseded = false;  // the last one gave way to a newer save from another machine
        std::string error;           // of the last one that failed
    };
    int Started() const { return started_; }
    Progress GetProgress() const;

    // Makes the next save overwrite everything that is left of older ones on the disk, unless it
    // gives way to a newer save from another machine.
    void EraseOlderSaves() { erasesOlderSaves_ = changed_ = true; }

    // Copies the newest save to another name. Call this before something in it is thrown away.
    std::expected<void, std::string> MakeBackup() const;

private:
    struct Writer;
    explicit Preferences(std::shared_ptr<Writer> writer) : writer_(std::move(writer)) {}

    const Json* Find(std::string_view key, Json::Kind kind) const;
    void Set(std::string_view key, Json value);
    void QueueSave();

    std::shared_ptr<Writer> writer_;  // shared with the worker
    Json values_;
    std::string secret_;
    bool changed_ = false;  // since the last save was started
    bool erasesOlderSaves_ = false;
    bool hasPlayerAction_ = true;  // starting the game is something that the player has done
    int started_ = 0;
};
