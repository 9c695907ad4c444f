// Receives the game's analytics: a record of each event, and the number of events on each day. If a
// game sends something again, it only counts once.
#include "analytics/upload/CollectorRequests.h"
#include "engine/files/roots.h"
#include "foundation/files/hash.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Callers.h"
#include "service/FirstSteps.h"
#include "service/Page.h"

#include <map>

namespace {
using CollectorCode = analytics::ReturnCode;

// The last part of every path that the collector answers on, so a game that sends another name
// there doesn't reach it.
constexpr std::string_view application = "harbour-tailor";
constexpr std::size_t shownEvents = 12, shownSessions = 10;

// ---------------------------------------------------------------- storing
std::string RecordText(const Json& table, std::string_view name) {
    // A missing member gives an empty text, so callers can't tell it from one that is empty.
    const Json* const found = table.Find(name);
    return found ? found->AsText() : "";
}

std::int64_t RecordNumber(const Json& table, std::string_view name) {
    const Json* const found = table.Find(name);
    return found ? found->Integer() : 0;
}

// Records have no ids. So a record is only new if no earlier one has the same content, but equal
// records in the same request all count.
void KeepRecords(const Json& records, const std::string& install, bool isStaging, Database& data) {
    // Numbers equal records within one request. Three equal ones get the ids D-0, D-1 and D-2,
    // where D is their digest. If the request comes again, it produces the same three ids and the
    // inserts ignore them. The map must therefore start empty for each request.
    std::map<std::string, int> twins;
    for (const Json& record : records.Items()) {
        const std::string digest =
            ToHex(ComputeHash(HashKind::Sha1, JsonSerializer::Encode(record)));
        // The "s" keeps a staging record from taking the id of an equal record from the real game.
        const std::string id = Format("{0}-{1}{2}", digest, twins[digest]++, isStaging ? "s" : "");
        // A record without a timestamp is stored with time 0, which is older than any day that
        // ForgetOldDays keeps.
        const Json* const time = record.Find("eventTimestamp");
        const double at = time ? time->Number() : 0;
        // This happens before the insert, so StoreStep also gets records that were sent before.
        if (!isStaging) FirstSteps::StoreStep(record, install, at, data);
        // A session is stored along with the first new record that names it, and takes that
        // record's time as its beginning. Later records of the session leave this unchanged,
        // because the insert ignores an id that exists.
        const std::string session = RecordText(record, "sessionId");
        if (data.Execute("INSERT OR IGNORE INTO records VALUES (?, ?, ?, ?, ?)", id,
                         RecordText(record, "eventName"), install, at, isStaging) &&
            !session.empty())
            data.Execute("INSERT OR IGNORE INTO sessions VALUES (?, ?, ?)", session, install, at);
    }
}

// Creates the sending device if it's unknown. It may have registered with another service, or with
// this one before the data was lost.
void CreateSenderIfUnknown(const Json& package, const std::string& install, Database& data) {
    // Without a user id there is nothing to recognise the device by, so no device is created. The
    // counts are kept all the same.
    const std::string uid = RecordText(package, "userId");
    const auto now = DateHelper::UnixNow();
    Caller sender{"", "", "", now, package, data};
    if (!uid.empty()) Callers::Recognise(uid, install, sender);
}

// Counts each package only once, because games may send it again.
void KeepCounts(const Json& package, bool isStaging, Database& data) {
    // The table's key is the package, the event's name and its schema. One package can thus hold
    // many events, while sending it again adds nothing.
    const std::string id = RecordText(package, "packageId");
    // The result of Find isn't checked, so the caller must have made sure that the package has
    // "eventCounts". ReceiveEvents does this.
    for (const Json& count : package.Find("eventCounts")->Items())
        data.Execute("INSERT OR IGNORE INTO counts VALUES (?, ?, ?, ?, ?, ?)", id,
                     RecordText(count, "eventName"), RecordText(count, "eventSchemaHash"),
                     RecordText(package, "eventDate"), RecordNumber(count, "eventCount"),
                     isStaging);
}

// Deletes whole days, so that records and counts can still be compared.
void ForgetOldDays(Database& data) {
    // Records and sessions hold times as numbers, but counts hold the day as text. Comparing that
    // text works because the year comes first and each part has a fixed width, so the order of the
    // letters is the order of the days.
    const std::int64_t oldest = Subject::StartOfKeptNotes();
    data.Execute("DELETE FROM records WHERE at < ?", oldest);
    data.Execute("DELETE FROM sessions WHERE began < ?", oldest);
    data.Execute("DELETE FROM counts WHERE day < ?",
                 ToText(DateHelper::GetDateTimeFromUnixTimestamp(oldest), "yyyy-MM-dd"));
}

// ---------------------------------------------------------------- checking the sender
CollectorCode CheckSender(const ServiceRequest& request, std::string_view secret) {
    // The first failure decides the code: an empty body, then missing headers, then the secret's
    // id, and the signature last. The signature covers the body exactly as it arrived, so it has
    // to be compared before anything decodes and encodes the text again.
    const std::string signature = request.Header(analytics::signatureHeader);
    if (request.body.empty()) return CollectorCode::MissingBody;
    if (signature.empty() || request.Header(analytics::installIdHeader).empty())
        return CollectorCode::MissingHeaders;
    if (request.Header(analytics::secretIdHeader) != analytics::secretId)
        return CollectorCode::InvalidSecretId;
    return signature == analytics::Signature(secret, request.body)
               ? CollectorCode::NoError
               : CollectorCode::InvalidSignature;
}

// Returns an empty string if the secrets can't be read. Existing ones never change, so the caller
// can keep the result.
std::string SecretIn(const std::string& configuration) {
    return InstallationSecrets::Read(configuration)
        .value_or(InstallationSecrets())
        .KORVANE_ANALYTICS_SECRET;
}

ServiceAnswer ReceiveEvents(const ServiceRequest& request, const std::string& secret,
                            Database& data) {
    if (secret.empty()) return {500, "The game's secrets can't be read"};  // the game tries again
    CollectorCode code = CheckSender(request, secret);
    if (code == CollectorCode::NoError) {
        // A body that can't be decoded becomes an empty Json instead of stopping the request.
        const Json body = JsonSerializer::Decode<Json>(request.body).value_or(Json());
        // Events from staging are stored with a mark, and the page and the totals leave them out.
        const bool isStaging = request.path.starts_with("/staging/");
        const std::string install = request.Header(analytics::installIdHeader);
        // A request carries either records or counts. If it had both, only the records would be
        // kept.
        if (const Json* const records = body.Find("eventList")) {
            KeepRecords(*records, install, isStaging, data);
        } else if (body.Find("eventCounts")) {
            CreateSenderIfUnknown(body, install, data);
            KeepCounts(body, isStaging, data);
        } else {
            code = CollectorCode::MissingBody;
        }
    }
    // Refusals by the collector are also sent with status 200, and the game reads the reason from
    // the number in the body. The doubled braces are escapes, so code 3 gives {"rc":3}.
    return {200, Format("{{\"rc\":{0}}}", int(code)), "application/json"};
}

// ---------------------------------------------------------------- the page
// Lists the kinds of events, the latest first.
void ShowEvents(Page& page, Database& data) {
    page.Title("Events in the game");
    // The order follows the rowid, which is the order of arrival, and not the times that devices
    // report. The inner query adds up the counts for the same name, so that received and counted
    // events stand side by side and a gap between them is visible.
    std::vector<std::vector<std::string>> rows;
    for (const Row& row :
         data.Query("SELECT name, count(*), max(at), (SELECT coalesce(sum(count), 0) FROM counts "
                    "WHERE counts.name = records.name AND NOT staging) FROM records "
                    "WHERE NOT staging GROUP BY name ORDER BY max(rowid) DESC"))
        rows.push_back(
            {row[0].Text(), row[1].AsText(), row[3].AsText(), Ago(std::int64_t(row[2].Number()))});
    if (rows.empty())
        return page.Text("None yet. Games send their events once their device is registered.");
    // With 15 kinds, more is 15 - 12 = 3 and the table keeps 12 rows. With 5 kinds, more is 0 and
    // nothing is cut.
    const std::size_t more = rows.size() - std::min(rows.size(), shownEvents);
    rows.resize(rows.size() - more);
    page.Table({"event", "received", "counted", "last"}, rows);
    if (more) page.Text(Format("{0} other kinds were received before these.", more));
}

// Events belong to the latest session that their device had begun by then.
void ShowSessions(Page& page, Database& data) {
    // The inner query looks up, for each record, the last session its device had begun by that
    // time. Records from before the device's first session find none, and the join drops them.
    std::vector<std::vector<std::string>> rows;
    // A session lasts from its beginning to its last record. Adding 59 rounds up to whole minutes,
    // so 61 seconds show as 2 min and 0 seconds as 0 min.
    for (const Row& row : data.Query(
             "SELECT install, began, max(at) - began, count(*) FROM (SELECT at, (SELECT id FROM "
             "sessions WHERE sessions.install = records.install AND began <= at ORDER BY began "
             "DESC LIMIT 1) AS session FROM records WHERE NOT staging) JOIN sessions ON "
             "sessions.id = session GROUP BY session ORDER BY began DESC LIMIT ?",
             shownSessions))
        rows.push_back({row[0].Text().substr(0, 8), Ago(std::int64_t(row[1].Number())),
                        Format("{0} min", (std::int64_t(row[2].Number()) + 59) / 60),
                        row[3].AsText()});
    if (rows.empty()) return;
    page.Title("Sessions");
    page.Table({"device", "began", "lasted", "events"}, rows);
}
}  // namespace

void AddCollector(Subject& subject) {
    subject.CreateTable("records",
                        "id TEXT PRIMARY KEY, name TEXT, install TEXT, at REAL, staging INT");
    subject.CreateTable("sessions", "id TEXT PRIMARY KEY, install TEXT, began REAL");
    // Serves the lookup in ShowSessions, which searches by device and time for each record.
    subject.Index("sessions", "install, began");
    subject.CreateTable("counts",
                        "package TEXT, name TEXT, schema TEXT, day TEXT, count INT, staging INT, "
                        "PRIMARY KEY (package, name, schema)");
    // Old days are deleted when the service starts, and not while it runs.
    subject.OnServiceStart(ForgetOldDays);
    // Three collectors and two kinds of content make six paths. The main and eu ones are stored
    // alike, and ReceiveEvents tells staging by the start of the path.
    for (const char* const collector : {"/main", "/eu", "/staging"})
        for (const std::string_view kind : {analytics::recordsPath, analytics::countsPath}) {
            const std::string path = Format("{0}{1}{2}", collector, kind, application);
            subject.AllowLongBodies(path);
            subject.Post(path, [configuration = fileRoots.configuration, secret = std::string()](
                                   const ServiceRequest& request, Database& data) mutable {
                // Each path keeps its own copy of the secret, which is why the handler is mutable.
                // An empty result isn't kept for good, so the next request tries to read the file
                // again.
                if (secret.empty()) secret = SecretIn(configuration);
                return ReceiveEvents(request, secret, data);
            });
        }
    // A count without groups returns one row even for an empty table, so taking the first row is
    // valid.
    subject.Count("events", [](Database& data) {
        return data.Query("SELECT count(*) FROM records WHERE NOT staging")[0][0].Integer();
    });
    // The sum of no rows is NULL in SQL, which coalesce turns into 0.
    subject.Count("counted", [](Database& data) {
        return data.Query("SELECT coalesce(sum(count), 0) FROM counts WHERE NOT staging")[0][0]
            .Integer();
    });
    subject.ShowFirstOnPage(ShowEvents);
    subject.ShowFirstOnPage(ShowSessions);
}
