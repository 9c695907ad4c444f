#include "preferences.h"

#include "foundation/threads/awaited_work.h"
#include "foundation/threads/workers.h"
#include "save_pair.h"

#include <mutex>
#include <optional>
#include <utility>

struct Preferences::Writer {
    explicit Writer(std::string path) : files(std::move(path)) {}
    void WriteNext();

    std::mutex atWork;  // held while writing to the disk
    SavePair files;

    std::mutex mutex;  // protects all members below
    std::optional<SavedValues> next;
    int nextNumber = 0;
    bool erasesOlderSaves = false;  // overwrites all older saves; tried again if that fails
    Progress progress;
};

std::expected<Preferences, std::string> Preferences::Open(std::string path) {
    Preferences preferences(std::make_shared<Writer>(std::move(path)));
    auto save = preferences.writer_->files.Read();
    if (!save) return std::unexpected(std::move(save.error()));
    preferences.values_ = std::move(save->values);
    preferences.secret_ = std::move(save->secret);
    return preferences;
}

bool Preferences::AreAllSavesDamaged() const { return writer_->files.AreAllSavesDamaged(); }

// ---------------------------------------------------------------- values
const Json* Preferences::Find(std::string_view key, Json::Kind kind) const {
    const Json* const value = values_.Find(key);
    return value && value->Is() == kind ? value : nullptr;
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) const {
    const Json* const value = Find(key, Json::Kind::Text);
    return value ? value->Text() : std::string(otherwise);
}

int Preferences::Whole(std::string_view key, int otherwise) const {
    const Json* const value = Find(key, Json::Kind::Integer);
    return value ? int(value->Integer()) : otherwise;
}

float Preferences::Number(std::string_view key, float otherwise) const {
    const Json* value = Find(key, Json::Kind::Number);
    if (!value) value = Find(key, Json::Kind::Integer);  // 2.0 is stored as 2
    return value ? float(value->Number()) : otherwise;
}

void Preferences::Delete(std::string_view key) {
    if (!Has(key)) return;
    values_.Remove(key);
    changed_ = true;
}

void Preferences::Set(std::string_view key, Json value) {
    values_.Set(key, std::move(value));
    changed_ = true;
}

// ---------------------------------------------------------------- saves
Preferences::Progress Preferences::GetProgress() const {
    const std::lock_guard lock(writer_->mutex);
    return writer_->progress;
}

bool Preferences::Changed() const { return changed_ || GetProgress().lastWritten < started_; }

bool Preferences::NeedsSave() const {
    const Progress progress = GetProgress();
    const bool failed = progress.finished == started_ && progress.lastWritten < started_;
    return changed_ || failed;
}

void Preferences::QueueSave() {
    SavedValues save{.secret = secret_,
                     .values = values_,
                     .hasPlayerAction = std::exchange(hasPlayerAction_, false)};
    const std::lock_guard lock(writer_->mutex);
    if (writer_->next) save.hasPlayerAction |= writer_->next->hasPlayerAction;
    writer_->next = std::move(save);
    writer_->nextNumber = ++started_;
    writer_->erasesOlderSaves |= std::exchange(erasesOlderSaves_, false);
    changed_ = false;
}

void Preferences::StartSave() {
    if (!NeedsSave()) return;
    QueueSave();
    Workers::Run(
        [writer = writer_, awaited = std::make_shared<AwaitedWork>()] { writer->WriteNext(); });
}

std::expected<void, std::string> Preferences::Save() {
    if (NeedsSave()) QueueSave();
    writer_->WriteNext();  // on this thread, because all workers may be busy
    if (!Changed()) return {};
    return std::unexpected(GetProgress().error);
}

void Preferences::Writer::WriteNext() {
    const std::lock_guard disk(atWork);
    std::unique_lock lock(mutex);
    if (!next) return;
    SavedValues save = std::move(*next);
    next.reset();
    const int number = nextNumber;
    const bool forgets = std::exchange(erasesOlderSaves, false);
    lock.unlock();
    auto written = forgets ? files.ReplaceAllSaves(std::move(save)) : files.Write(std::move(save));
    lock.lock();
    erasesOlderSaves |= forgets && !written;
    progress.finished = number;
    progress.wasSuperseded = files.WasSuperseded();
    if (written)
        progress.lastWritten = number;
    else
        progress.error = std::move(written.error());
}

std::expected<void, std::string> Preferences::MakeBackup() const {
    const std::lock_guard disk(writer_->atWork);
    return writer_->files.MakeBackup();
}
