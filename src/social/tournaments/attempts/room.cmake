game_module(LINKS analytics/events boot/configuration board/level foundation/fibers foundation/records foundation/text
                  foundation/values level/end level/next level/session liveops/entrypoints liveops/features
                  persistence/settings persistence/store social/tournaments/common)
