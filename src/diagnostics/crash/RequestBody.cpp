#include "RequestBody.h"

#include "foundation/files/hash.h"

void ContextData::Members(MemberList& m) {
    m("packageName", packageName);
    m("versionCode", versionCode);
    m("versionName", versionName);
    m("deviceUid", deviceUid);
    m("deviceType", deviceType);
    m("installId", installId);
}

void RequestBody::Members(MemberList& m) {
    m("game", game);
    m("fileName", fileName);
    m("content", content);
    m("context", context);
}

std::string RequestBody::Signature(std::string_view secret) const {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, game + "_" + fileName));
}
