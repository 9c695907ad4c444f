game_module(LINKS boot/configuration boot/di engine/host foundation/fibers foundation/log foundation/records liveops/ads)
