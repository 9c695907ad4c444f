game_module(LINKS analytics/pipeline economy/items persistence/store social/teams/cloud ui/languages)
