/*
 * Puts together the set of screen makers for each edition. The plain set is complete for its own
 * needs, and the others start from it and replace single entries, so a change to the plain set
 * reaches every edition that does not override it.
 */
#include "Editions.h"

#include "gui/Games.h"
#include "gui/bonus/DailyBonus.h"
#include "gui/chat/ChatNormalView.h"
#include "gui/lobby/HallView.h"
#include "gui/lobby/LobbyView.h"
#include "gui/login/LoadingGame_Lao.h"
#include "gui/login/LoadingGame_Velo.h"
#include "gui/login/LoginView.h"
#include "gui/velo/LoginView_Velo.h"
#include "gui/velo/LuckySpin.h"
#include "gui/velo/SettingView_Velo.h"

ScreenMakers plainScreens() {
    return {.loading = LoadingGame::create,
            .login = LoginView::create,
            .hall = GameListView::create,
            .lobby = LobbyView::create,
            .tableChat = ChatNormalView::create,
            .dailyWheel = DailyBonus::create,
            .games = games()};
}

ScreenMakers veloScreens() {
    ScreenMakers makers = plainScreens();
    makers.loading = LoadingGame_Velo::create;
    makers.login = LoginView_Velo::create;
    makers.dailyWheel = LuckySpin::create;
    // The plain set names no menu, so this entry is added and not replaced.
    makers.menu = SettingView_Velo::create;
    return makers;
}

ScreenMakers laoScreens() {
    ScreenMakers makers = plainScreens();
    makers.loading = LoadingGame_Lao::create;
    return makers;
}
