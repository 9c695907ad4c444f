#include "StoreLedger.h"

#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/thread_enumerator.h"
#include "foundation/records/json_serializer.h"

void Payment::Members(MemberList& m) {
    m("id", id);
    m("product", product);
    m("session", session);
    m("state", state);
    m("madeAt", madeAt);
    m("closed", isAcknowledged);
}

namespace {
struct SavedPayments {
    std::vector<Payment> payments;
    void Members(MemberList& m) { m("payments", payments); }
};

// Writing may fail after the new payments have reached the disk. That still counts as success.
std::string WriteLedger(SavePair& file, const Json& values) {
    const auto written = file.Write({.values = values});
    if (written) return {};
    SavePair again = file;
    const auto found = again.Read();
    if (!found || JsonSerializer::Encode(found->values) != JsonSerializer::Encode(values))
        return written.error();
    file = again;
    return {};
}
}  // namespace

Routine StoreLedger::Lock() {
    while (isLocked_) co_yield NextStep;
    isLocked_ = true;
}

Routine StoreLedger::Open(EnumeratorResult<std::string> problem) {
    problem.value.clear();
    co_yield Lock();
    co_yield OnExit([this] { isLocked_ = false; });
    if (isOpen_) co_return;
    const auto read = std::make_shared<std::expected<SavedValues, std::string>>();
    co_yield ThreadEnumerator().Run([file = file_, read] { *read = file->Read(); });
    if (!*read) {
        problem.value = read->error();
        co_return;
    }
    const auto books =
        JsonSerializer::HashtableToObject<SavedPayments>((*read)->values, JsonSerializer::Strict);
    if (books)
        payments_ = books->payments;
    else
        problem.value = books.error();
    isOpen_ = books.has_value();
}

Routine StoreLedger::Change(std::function<void(std::vector<Payment>&)> change,
                            EnumeratorResult<std::string> problem) {
    problem.value.clear();
    co_yield Lock();
    co_yield OnExit([this] { isLocked_ = false; });
    if (!isOpen_) {
        problem.value = "The store hasn't opened yet";
        co_return;
    }
    SavedPayments next{payments_};
    change(next.payments);
    const Json values = JsonSerializer::ObjectToHashtable(next);
    co_yield ThreadEnumerator().Run(
        [file = file_, values, problem] { problem.value = WriteLedger(*file, values); });
    if (problem.value.empty()) payments_ = std::move(next.payments);
}
