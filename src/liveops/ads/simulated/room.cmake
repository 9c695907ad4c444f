game_module(LINKS boot/di engine/canvas foundation/console foundation/fibers liveops/ads persistence/store ui/views/stack)
