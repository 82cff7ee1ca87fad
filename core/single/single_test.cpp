#include "core/single/persistent_singleton.h"
#include "core/single/scene_singleton.h"
#include "core/single/ui_lock_provider.h"
#include "engine/scene/world.h"
#include <gtest/gtest.h>

namespace {

class Ear final : public PersistentSingleton<Ear> {
public:
    DESCRIBE(Ear, PersistentSingleton<Ear>)
};
COMPONENT(Ear);

class Eye final : public PersistentSingleton<Eye> {
public:
    DESCRIBE(Eye, PersistentSingleton<Eye>)
};
COMPONENT(Eye);

class LetterTable : public SceneSingleton<LetterTable> {
public:
    int _closed = 0;
    void CloseContent() override { ++_closed; }

    DESCRIBE(LetterTable, SceneSingleton<LetterTable>)
};
COMPONENT(LetterTable);

class WordTable final : public LetterTable {
public:
    DESCRIBE(WordTable, LetterTable)
};
COMPONENT(WordTable);

void Frame() { World::Frame(1 / 60.0); }

}

TEST(Single, FirstOneWinsAndTypesDontMix)
{
    EXPECT_FALSE(Ear::instance());
    Ear& first = Make("First", nullptr).Add<Ear>();
    Ref<Object> second = &Make("Second", nullptr);
    second->Add<Ear>();
    EXPECT_EQ(Ear::instance(), &first);
    EXPECT_FALSE(Eye::instance());
    Frame();
    EXPECT_FALSE(second);
    EXPECT_EQ(Ear::instance(), &first);

    first.Destroy();
    EXPECT_FALSE(Ear::instance());
    Ear& third = Make("Third", nullptr).Add<Ear>();
    EXPECT_EQ(Ear::instance(), &third);
    third.Destroy();
    Frame();
}

TEST(Single, HostPageReachesTheLivingOneOnce)
{
    Event<> closeRequests;
    HostPage::CloseRequests = &closeRequests;
    LetterTable& table = Make("Words", nullptr).Add<WordTable>();
    EXPECT_EQ(LetterTable::instance(), &table); // the instance may be of a derived type
    Make("Letters", nullptr).Add<LetterTable>();
    Frame();
    closeRequests.Raise();
    EXPECT_EQ(table._closed, 1);

    table.Destroy();
    Frame();
    EXPECT_FALSE(LetterTable::instance());
    closeRequests.Raise();
    EXPECT_FALSE(closeRequests.HasListener());
    HostPage::CloseRequests = nullptr;
}

TEST(Single, OneAtATimeMayUseTheScreen)
{
    UILockProvider& lock = Make("Lock", nullptr).Add<UILockProvider>();
    Ear& a = Make("A", nullptr).Add<Ear>();
    Eye& b = Make("B", nullptr).Add<Eye>();
    EXPECT_TRUE(lock._isLockFree());
    EXPECT_EQ(lock.GetLockHolder(), "UILockProvider");
    EXPECT_TRUE(lock.AcquireLock(a));
    EXPECT_TRUE(lock.AcquireLock(a));
    EXPECT_FALSE(lock.AcquireLock(b));
    lock.PassLock(b, b);
    EXPECT_TRUE(lock._isLockAcquired(a));
    lock.PassLock(a, b);
    EXPECT_TRUE(lock._isLockAcquired(b));
    b.Destroy();
    EXPECT_TRUE(lock._isLockFree()); // because its holder was destroyed
    EXPECT_TRUE(lock.AcquireLock(a));
    lock.PassLock(a, lock);
    EXPECT_TRUE(lock._isLockFree());
    a.Destroy();
    lock.Destroy();
    Frame();
}
