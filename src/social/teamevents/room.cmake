game_module(LINKS boot/di economy/grants liveops/features persistence/store rewards/core social/teams/cloud
                  social/tournaments/common)
