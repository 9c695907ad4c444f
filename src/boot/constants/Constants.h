// The constants of this build, from content/Constants.json: server addresses, and the game's ids on
// other platforms. Secrets are in InstallationSecrets.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>

struct Constants {
    // Throws if they can't be read. The message is for the player.
    static Constants ReadShipped();
    static constexpr const char* path = "Constants";

    // the game's own web services
    std::string GAME_ID, CLOUD_URL, CRASH_ATTACHMENTS_URL, LIVE_OPERATIONS_URL,
        USER_SETTINGS_BACKUP_URL, AUTOMATIC_ASSETBUNDLES_HOST, AUTOMATIC_ASSETBUNDLES_GAME_NAME;
    std::string KORVANE_ANALYTICS_APP_ID, DASHBOARD_GAME_NAME, CROSS_PROMOTION_GAME_ID,
        GAME_URL_SCHEME;
    std::string GOOGLE_OPENID;  // for signing in

    // the social network
    std::string FACEBOOK_APP_DISPLAY_NAME, FACEBOOK_APP_NAMESPACE, FACEBOOK_OPENGRAPH_VERSION;
    std::string FACEBOOK_CANVAS_PAY_PREFIX, FACEBOOK_REDIRECT_URL, FACEBOOK_URL_SUFFIX;
    std::string FACEBOOK_LIFE_OBJECT_ID, FACEBOOK_CHALLENGE_HELP_OBJECT_ID,
        FACEBOOK_TOURNAMENT_LIFE_OBJECT_ID, FACEBOOK_KEY_OBJECT_ID, FACEBOOK_INVITE_OBJECT_ID;

    // push messages, scores, ads
    std::string APS_ENVIRONMENT, GCM_SENDER_ID, GOOGLE_GAMES_ID, APPLOVIN_KEY;

    // settings of the build
    std::string STORY_ASSETS_ROOT = "Assets/[StoryAssets]/Episodes";
    std::string ANDROID_MIN_SDK, ANDROID_TARGET_SDK, ANDROID_COMPILE_SDK, ANDROID_BUILD_TOOLS;

    // ids that some builds don't have
    std::optional<std::string> FACEBOOK_APP_ID, PINGMERE_APP_ID, ITUNES_ID, VIGILO_APP_ID,
        VIGILO_SYMBOL_UPLOAD_TOKEN, APP_CENTER_APP_SECRET, ADMOB_APPLICATION_IDENTIFIER;

    void Members(MemberList& m);
};
