// Keeps the pictures that players send to customer support. Works like a cloud storage: uploads
// need a signed policy, and errors are XML documents.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/SupportRecords.h"
#include "foundation/files/hash.h"
#include "foundation/text/base64.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "service/Subject.h"

namespace {
// Lets players upload PNG pictures in two steps and hands the pictures out again. The first
// request gives the game a policy, which is a JSON text with a random name prefix, the player and
// an end time, along with its HMAC. The game then posts the file with both, and the server
// computes the HMAC anew instead of remembering which policies it gave out. Both steps therefore
// need the same secret, drawn once when the endpoints are added. Accepted files are kept as base64
// in a table and found by name.
constexpr std::string_view folder = "/support-pictures";
// The game scales pictures down to 1024 pixels (ImageSelector.h), so they have about 4 MB at most.
constexpr std::size_t largestPicture = 8 << 20;
constexpr std::int64_t secondsToPost = 3600;

// Allows a player to upload pictures whose names begin with Key, until this time.
struct UploadPolicy {
    std::string Key, Device, User;
    std::int64_t Until = 0;

    // Names the JSON fields for encoding in AllowUpload and for decoding in StorePicture.
    void Members(MemberList& m) {
        m("key", Key);
        m("device", Device);
        m("user", User);
        m("until", Until);
    }
};

std::string SignatureOf(const std::string& policy, const std::string& secret) {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, policy));
}

ImageUploadParameters AllowUpload(const Caller& caller, const std::string& secret) {
    // Eight random bytes make 16 hex digits. All players share one table of names, so this prefix
    // keeps their pictures apart.
    const std::string key = ToHex(RandomBytes(8));
    // The end time is part of the signed text: a policy made at 1000 holds up to and including
    // 4600.
    const std::string policy = ToBase64(JsonSerializer::Encode(
        UploadPolicy{key, caller.device, caller.user, caller.now + secondsToPost}));
    return {{.AWSAccessKeyId = "harbour",
             .Policy = policy,
             .Signature = SignatureOf(policy, secret),
             .Acl = "public-read",
             .CacheControl = "max-age=31536000",
             .Key = key},
            Format("service:{0}/", folder)};
}

ServiceAnswer RefusePicture(int status, std::string_view code, std::string_view why) {
    return {status,
            Format("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n"
                   "<Error><Code>{0}</Code><Message>{1}</Message></Error>",
                   code, why),
            "application/xml"};
}

// A slash isn't among the allowed letters, so a name is always the last part of a path, which is
// how FindPicture looks it up.
bool IsPictureName(std::string_view name, std::string_view key) {
    return name.starts_with(key) && name.ends_with(".png") &&
           name.find_first_not_of(
               "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.") == name.npos;
}

ServiceAnswer StorePicture(const ServiceRequest& request, const std::string& secret,
                           Database& data) {
    const std::string signedPolicy = request.Field("policy"), name = request.Field("key"),
                      file = request.Field("file");
    // This is decoded before the signature is checked, so nothing in it may be used until the
    // condition below has passed. The HMAC covers the base64 text as it was sent, not the JSON
    // inside.
    const auto policy = JsonSerializer::Decode<UploadPolicy>(FromBase64(signedPolicy).value_or(""));
    const auto now = DateHelper::UnixNow();
    if (!policy || request.Field("signature") != SignatureOf(signedPolicy, secret) ||
        policy->Until < now || !IsPictureName(name, policy->Key))
        return RefusePicture(403, "AccessDenied", "This upload wasn't allowed");
    if (file.size() > largestPicture)
        return RefusePicture(400, "EntityTooLarge", "The picture is too large");
    if (!file.starts_with("\x89PNG"))
        return RefusePicture(400, "InvalidArgument", "This isn't a PNG picture");
    // Device and user come from the signed policy, not from the form, so the row names the player
    // who asked for the upload. Another upload with the same name replaces the picture.
    data.Execute("INSERT OR REPLACE INTO letter_pictures VALUES (?, ?, ?, ?)", name, policy->Device,
                 policy->User, ToBase64(file));
    return {200, ""};
}

ServiceAnswer FindPicture(const ServiceRequest& request, Database& data) {
    // Without a slash, rfind returns npos, and npos + 1 wraps to 0, so the whole path is taken as
    // the name.
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    const auto found = data.Query("SELECT file FROM letter_pictures WHERE name = ?", name);
    if (found.empty()) return {404, "There is no such picture"};
    return {200, FromBase64(found[0][0].Text()).value_or(""), "image/png"};
}
}  // namespace

void AddSupportPictures(Subject& subject) {
    const std::string secret = RandomBytes(32);  // after a restart, games have to ask again
    subject.CreateTable("letter_pictures",
                        "name TEXT PRIMARY KEY, device TEXT, user TEXT, file TEXT");
    // The handlers hold copies of the secret because the local variable is gone once this function
    // returns.
    subject.AddEndpoint(Endpoints::UserSupportConversationsGeneratePartialUploadRequest,
                        [secret](const Caller& caller, const NullParameters&)
                            -> Reply<UserSupportConversationsGeneratePartialUploadRequestResult> {
                            return UserSupportConversationsGeneratePartialUploadRequestResult{
                                AllowUpload(caller, secret)};
                        });
    subject.AllowLongBodies(folder);
    subject.Post(std::string(folder) + "/",
                 [secret](const ServiceRequest& request, Database& data) {
                     return StorePicture(request, secret, data);
                 });
    subject.GetForOwner(std::string(folder), FindPicture);
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        leaver.DeleteRows(data, "letter_pictures");
    });
}
