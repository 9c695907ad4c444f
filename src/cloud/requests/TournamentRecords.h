// Records for the tournaments of live features: joining, sending scores and getting the standings.
// The members of JoinParams and Score depend on the tournament.
#pragma once
#include "ProfileRecords.h"

// Whether the final result has been presented to the player. Can be read from a number or a name.
NAMED_ENUM(PresentResultEnum, Unknown = -2, NoValidEntry = -1, TournamentActive = 0, Presented = 1,
           PreviouslyPresented = 2)

// ---------------------------------------------------------------- parameters

struct GenericTournamentIdParameters {
    std::optional<std::string> FeatureId;  // of the feature's run

    void Members(MemberList& m) { m("featureId", FeatureId); }
};

struct GenericTournamentJoinParameters : GenericTournamentIdParameters {
    Json JoinParams, Score;

    void Members(MemberList& m) {
        GenericTournamentIdParameters::Members(m);
        m("joinparams", JoinParams);
        m("score", Score);
    }
};

struct GenericTournamentSubmitParameters : GenericTournamentIdParameters {
    Json Score;

    void Members(MemberList& m) {
        GenericTournamentIdParameters::Members(m);
        m("score", Score);
    }
};

struct GenericTournamentGetPastUnclaimedParameters {
    std::optional<std::string> Kind;  // the type of the feature

    void Members(MemberList& m) { m("kind", Kind); }
};

// ---------------------------------------------------------------- results

struct GenericTournamentIdDTO {
    std::string FeatureId;

    void Members(MemberList& m) { m("featureId", FeatureId); }
};

struct GenericTournamentBaseEntryDTO {
    std::string Type, UpdatedAt;
    int TournamentTier = 0;
    bool Presented = false;
    std::string CreatedAt, FeatureId;
    std::int64_t TournamentId = 0;  // id of the player's group

    void Members(MemberList& m) {
        m("type", Type);
        m("updatedAt", UpdatedAt);
        m("tournamentTier", TournamentTier);
        m("presented", Presented);
        m("createdAt", CreatedAt);
        m("featureId", FeatureId);
        m("tournamentId", TournamentId);
    }
};

struct GenericTournamentProfilePlayerEntryDTO : GenericTournamentBaseEntryDTO {
    std::string Id, Profile;
    Json Score;

    void Members(MemberList& m) {
        GenericTournamentBaseEntryDTO::Members(m);
        m("_id", Id);
        m("profile", Profile);
        m("score", Score);
    }
};

struct GenericTournamentProfileEntryDTO {
    std::string Id, Profile;
    Json Score;

    void Members(MemberList& m) {
        m("_id", Id);
        m("profile", Profile);
        m("score", Score);
    }
};

struct GenericTournamentProfileCompetitorsDTO {
    std::vector<GenericTournamentProfileEntryDTO> Entries;
    std::optional<std::vector<ProfileDTO>> Profiles;

    void Members(MemberList& m) {
        m("entries", Entries);
        m("profiles", Profiles);
    }
};

struct GenericTournamentProfileBaseResponseDTO : GenericTournamentIdDTO {
    std::optional<GenericTournamentProfilePlayerEntryDTO> Entry;  // the player's own
    std::optional<GenericTournamentProfileCompetitorsDTO> Competitors;

    void Members(MemberList& m) {
        GenericTournamentIdDTO::Members(m);
        m("entry", Entry);
        m("competitors", Competitors);
    }
};

struct GenericTournamentProfileStatusResult : GenericTournamentProfileBaseResponseDTO {
    std::optional<GenericTournamentProfileCompetitorsDTO> RawCompetitors;  // unused
    std::int64_t EndAt = 0;                                                // seconds since 1970

    void Members(MemberList& m) {
        GenericTournamentProfileBaseResponseDTO::Members(m);
        m("rawCompetitors", RawCompetitors);
        m("endAt", EndAt);
    }
};

struct GenericTournamentProfilePresentResult : GenericTournamentProfileBaseResponseDTO {
    PresentResultEnum PresentResult = PresentResultEnum::TournamentActive;

    void Members(MemberList& m) {
        GenericTournamentProfileBaseResponseDTO::Members(m);
        m("presentResult", PresentResult);
    }
};
