game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle cloud/profiles engine/canvas engine/motion
                  foundation/console foundation/flows level/session liveops/entrypoints liveops/progression rewards/core
                  social/teamevents social/teams/banners social/tournaments/common/view ui/views/stack ui/views/widgets
                  ui/views/widgets/texts)
