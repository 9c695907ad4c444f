// Stores values in two files that are written in turn: if one is damaged while it's written, the
// other is intact. Most saves only append what has changed.
#pragma once
#include "foundation/records/json.h"
#include "saved_text.h"

class MemberList;

struct SavedValues {
    int formatVersion = 2;    // the file format; in format 1, every save was written as a whole
    std::int64_t number = 0;  // the newest save has the highest number; 0: there is no save
    std::string secret;       // identifies the secret that signed texts
    Json values = Json::Table({});
    // Not stored. True if the player has done something that must not be lost. Any other save gives
    // way to newer ones from another machine.
    bool hasPlayerAction = false;

    void Members(MemberList& m);
};

class SavePair {
public:
    explicit SavePair(const std::string& path)
        : folder_(path.substr(0, path.rfind('/'))),
          files_{SavedText(path + ".1"), SavedText(path + ".2")} {}

    // Returns the newest intact save, and keeps damaged ones under another name. If a save can't be
    // opened or has an unknown format, fails and changes nothing.
    std::expected<SavedValues, std::string> Read();
    // True if there were saves, but all are damaged.
    bool AreAllSavesDamaged() const { return areAllDamaged_; }

    // Writes a save with the next number.
    std::expected<void, std::string> Write(SavedValues save);
    // True if the last save gave way to a newer one from another machine. The two files don't
    // contain it then.
    bool WasSuperseded() const { return wasSuperseded_; }
    // Like Write, but also overwrites or deletes all older saves, so that nothing of them is left
    // in any file. Doesn't do that if this save gives way to a newer one from another machine.
    std::expected<void, std::string> ReplaceAllSaves(SavedValues save);

    // Copies the newest save to another name. Call this before something in it is thrown away.
    std::expected<void, std::string> MakeBackup() const { return files_[newest_].MakeBackup(); }

private:
    struct Others {
        std::optional<std::string> texts[2];  // from SavedText::FindReplacement
        std::int64_t number = 0;              // of the newest save in there
    };
    // Fails if a file can't be read, because it may contain newer saves. If the player has done
    // something (hasPlayerAction), it doesn't fail, because this save then wins anyway.
    std::expected<Others, std::string> FindReplacements(bool hasPlayerAction) const;

    std::expected<SavedValues, std::string> ReadNewest();
    std::expected<void, std::string> WriteNext(const SavedValues& save, bool filesAreAsLeft);
    std::expected<void, std::string> WriteOlder(const std::string& text);

    std::string folder_;
    SavedText files_[2];
    int newest_ = 1;
    int format_ = 0;  // of the newest save
    std::int64_t number_ = 0;
    // True if the player has done something that other machines' saves may lack.
    bool hasPlayerAction_ = false;
    bool wasSuperseded_ = false;
    bool areAllDamaged_ = false;
    // True if the newest save would be lost if its file got damaged, because the other file doesn't
    // lead to it. The next save then writes both.
    bool mustWriteBoth_ = false;
};
